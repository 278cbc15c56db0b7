/*
 * Lets the player pick a pack's contents from a list. Show copies the pack and the contents chosen
 * so far, and taps change the copy; the calling screen gets it through SelReward when the button
 * is pressed, so closing otherwise drops the changes. _choose and _remove change m_chosen and then
 * call _showChosen, which redraws the row of places and the marks in the list. The free functions
 * draw and explain chosen rewards for the pack screens too.
 */
#include "Classes/UI/Event/Optional/OptionalRewardFrame.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Event/Optional/OptionalOfferFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

constexpr int Places = 6;

void ExplainChosen(const Optional_GroupInfo& group, const std::vector<int>& chosen, size_t index, BaseFrame* screen) {
    constexpr int AsPlain = 1;
    if (index >= chosen.size()) return;
    ShowRewardPopInfo(OptionalReward(group.rewards[size_t(chosen[index])]).Reward(), screen, AsPlain);
}

void ShowChosen(D_Canvas& place, const Optional_GroupInfo& group, const std::vector<int>& chosen, size_t index) {
    const bool isTaken = index < chosen.size();
    place.Visible({{"Item", isTaken}, {"Add", !isTaken}});
    if (!isTaken) return;
    const OptionalReward reward = group.rewards[size_t(chosen[index])];
    D_ItemNewCanvas& item = ItemIn(*place.Get<D_Canvas>("Item"));
    item.SetTypeResInfoBig(reward.Reward());
    item.SetClickEnabled(false);  // taps are for the place
    Unframe(item);
}

void SpreadPlaces(D_Canvas& row, int choices, const std::vector<float>& laidOut) {
    row.ForEach("Item_%d", 1, int(laidOut.size()), [&](D_Canvas& place, int n) {
        const float width = float(place._width());
        // With fewer choices than places the row is divided evenly: a row of 600, two choices and
        // a width of 100 put place 1 at 600 / 3 - 50 = 150 and place 2 at 350.
        const float x = choices < int(laidOut.size()) ? float(row._width() / (choices + 1) * n) - width / 2
                                                      : laidOut[size_t(n - 1)];
        // Mirrors the place within the row: 150 becomes 600 - 100 - 150 = 350.
        place.setPositionX(IsArial() ? float(row._width()) - width - x : x);
    });
}

void OptionalRewardFrame::Show(const Optional_GroupInfo& group, std::vector<int> chosen, OptionalOfferFrame* caller) {
    m_group = group;
    m_chosen = std::move(chosen);
    m_caller = caller;
    // Comes last, since _initData reads the values set above.
    Show(true);
}

void OptionalRewardFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    // The positions are read here, before SpreadPlaces first moves the places.
    Get<D_Canvas>("MainCanvas.TopCanvas")->ForEach("Item_%d", 1, Places, [this](D_Canvas& place, int) {
        m_row.push_back(place.getPositionX());
    });
    m_rewards.Bind(this, "MainCanvas.ListBoxItem", &OptionalRewardFrame::_fillReward);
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
    // The cells hold indices into rewards, and offered is capped by the array's size.
    std::vector<int> places(std::min<size_t>(m_group.offered, m_group.rewards.size()));
    std::iota(places.begin(), places.end(), 0);
    m_rewards.BindItemDatas(places);
    _showChosen();
}

// Layouts may have rows of their own for two and for three rewards.
D_Canvas* OptionalRewardFrame::_row() {
    D_Canvas* row = Get<D_Canvas>("MainCanvas.TopCanvas");
    for (int choices : {2, 3})
        if (auto* own = dynamic_cast<D_Canvas*>(GetControl(FormatText("MainCanvas.TopCanvas%d", {choices})))) {
            // Hides the row of the other size as well, which an earlier pack may have left
            // visible.
            own->setVisible(m_group.choices == choices);
            if (own->isVisible()) row = own;
        }
    // The common row stays only if no special one was taken.
    Visible("MainCanvas.TopCanvas", row == GetControl("MainCanvas.TopCanvas"));
    return row;
}

void OptionalRewardFrame::_showChosen() {
    D_Canvas* row = _row();
    for (int n = 1; n <= std::min<int>(Places, int(row->GetControls().size())); ++n) {
        const size_t index = size_t(n - 1);
        auto& place = *row->Get<D_Canvas>(FormatText("Item_%d", {n}));
        place.setVisible(n <= m_group.choices);
        ShowChosen(place, m_group, m_chosen, index);
        place.Click("Item", [this, index] { _remove(index); });
        place.Click(
            "Item.DetailImg", [this, index] { ExplainChosen(m_group, m_chosen, index, this); }, Audio_None);
    }
    // m_row was measured on the common row, so the special ones keep their layout.
    if (row == Get("MainCanvas.TopCanvas")) SpreadPlaces(*row, m_group.choices, m_row);
    // Cells that don't exist yet are marked by _fillReward when they are filled.
    for (int i = 0; i < m_rewards.Count(); ++i)
        if (D_Canvas* cell = m_rewards.GetCellByIndex(i)) _markChosen(*cell, i);
}

void OptionalRewardFrame::_markChosen(D_Canvas& cell, int place) {
    const bool isChosen = std::ranges::count(m_chosen, place);
    ItemIn(cell).SetGray(isChosen);
    if (D_Control* tick = cell.GetControl("Chosen")) tick->setVisible(isChosen);
}

void OptionalRewardFrame::_fillReward(D_Canvas& cell, int place) {
    D_ItemNewCanvas& item = ItemIn(cell);
    item.SetTypeResInfoBig(OptionalReward(m_group.rewards[size_t(place)]).Reward());
    Unframe(item);
    _markChosen(cell, place);
    // The click itself is silent, and the handler plays the sound only if the reward was accepted.
    cell.OnClick(
        [this, place](D_Control*) {
            if (_choose(place)) PlayClickSound();
        },
        Audio_None);
}

// If the pack is full, the new reward replaces the last one.
bool OptionalRewardFrame::_choose(int place) {
    constexpr int Twice = 1985;
    const size_t most = std::min<size_t>(m_group.choices, Places);
    if (Refuse(std::ranges::count(m_chosen, place) > 0, Twice)) return false;
    // With three choices, {1, 4, 6} and a tap on 2 become {1, 4, 2}. With no choices, nothing is
    // removed or added.
    if (!m_chosen.empty() && m_chosen.size() >= most) m_chosen.pop_back();
    if (m_chosen.size() < most) m_chosen.push_back(place);
    _showChosen();
    return true;
}

void OptionalRewardFrame::_remove(size_t index) {
    // Later rewards move up: taking index 1 from {1, 4, 6} leaves {1, 6}. A tap on an empty place
    // changes nothing.
    if (index < m_chosen.size()) m_chosen.erase(m_chosen.begin() + i64(index));
    _showChosen();
}
