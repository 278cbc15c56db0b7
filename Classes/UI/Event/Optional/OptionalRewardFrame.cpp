#include "Classes/UI/Event/Optional/OptionalRewardFrame.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Event/Optional/OptionalOfferFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Places = 6;
constexpr float Gap = 8;

void ExplainChosen(const Optional_GroupInfo& group, const std::vector<int>& chosen, size_t index, BaseFrame* screen) {
    constexpr int AsPlain = 1;
    if (index >= chosen.size()) return;
    ShowRewardPopInfo(OptionalReward(group.rewards[size_t(chosen[index])]).Reward(), screen, AsPlain);
}

void OptionalRewardFrame::Show(const Optional_GroupInfo& group, std::vector<int> chosen, OptionalOfferFrame* caller) {
    m_group = group;
    m_chosen = std::move(chosen);
    m_caller = caller;
    Show(true);
}

void OptionalRewardFrame::_initUI() {
    m_rewards.Bind(this, "MainCanvas.ListBoxItem", &OptionalRewardFrame::_fillReward);
    Get<D_Canvas>("MainCanvas.TopCanvas")->ForEach("Item_%d", 1, Places, [this](D_Canvas& place, int n) {
        place.OnClick([this, n](D_Control*) { _remove(size_t(n - 1)); });
        place.Click("DetailImg", [this, n] { ExplainChosen(m_group, m_chosen, size_t(n - 1), this); });
    });
    Click("MainCanvas.Btn", [this] {
        Close(false);
        m_caller->SelReward(m_chosen);
    });
}

void OptionalRewardFrame::_setText() {
    enum { Title = 1963, Hint = 1961 };
    SetTitle(GetTextInfo(Title));
    TextId("MainCanvas.TipLabel", Hint);
    TextId("MainCanvas.Btn.Label", Phrase::Ok);
}

void OptionalRewardFrame::_initData() {
    std::vector<int> places(std::min<size_t>(m_group.offered, m_group.rewards.size()));
    std::iota(places.begin(), places.end(), 0);
    m_rewards.BindItemDatas(places);
    _showChosen();
}

void OptionalRewardFrame::_showChosen() {
    auto* row = Get<D_Canvas>("MainCanvas.TopCanvas");
    row->ForEach("Item_%d", 1, Places, [this](D_Canvas& place, int n) {
        const size_t index = size_t(n - 1);
        const bool isTaken = index < m_chosen.size();
        place.setVisible(n <= m_group.choices);
        place.Visible({{"Item", isTaken}, {"DetailImg", isTaken}, {"Add", !isTaken}});
        if (isTaken) place.Rewards("Item", {OptionalReward(m_group.rewards[size_t(m_chosen[index])]).Reward()});
    });
    CentreRow(row, Gap);
    for (int i = 0; i < m_rewards.Count(); ++i)
        if (D_Canvas* cell = m_rewards.GetCellByIndex(i)) cell->Visible("Chosen", std::ranges::count(m_chosen, i) > 0);
}

void OptionalRewardFrame::_fillReward(D_Canvas& cell, int place) {
    cell.Rewards("Item", {OptionalReward(m_group.rewards[size_t(place)]).Reward()});
    cell.Visible("Chosen", std::ranges::count(m_chosen, place) > 0);
    cell.Click("Take", [this, place] { _choose(place); });
}

// If the pack is full, the new reward replaces the last one.
void OptionalRewardFrame::_choose(int place) {
    constexpr int Twice = 1985;
    const size_t most = std::min<size_t>(m_group.choices, Places);
    if (Refuse(std::ranges::count(m_chosen, place) > 0, Twice) || !most) return;
    if (m_chosen.size() >= most) m_chosen.pop_back();
    m_chosen.push_back(place);
    _showChosen();
}

void OptionalRewardFrame::_remove(size_t index) {
    if (index < m_chosen.size()) m_chosen.erase(m_chosen.begin() + i64(index));
    _showChosen();
}
