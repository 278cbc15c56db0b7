/*
 * Lets the player spread a fixed number of chips over relics of one quality and hands the choice
 * to a callback. Show stores the request before the base class opens the screen, because _initData
 * reads it to build the list. The counts live in m_chosen; clicks change them through _change,
 * which limits them and then redraws the total and the cells by _refresh. The callback runs from a
 * button that is enabled only while the total equals the needed number.
 */
#include "Classes/UI/Relics/HolyChipSelFrame.h"

#include <ranges>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Relics/HolyFrame.h"

void HolyChipSelFrame::Show(u8 quality, int needed, const T_HeroHoly_Data* raised,
                            std::function<void(const Chosen&)> choose) {
    m_quality = quality;
    m_needed = needed;
    m_raised = raised;
    m_choose = std::move(choose);
    FormBase::Show(true);
}

void HolyChipSelFrame::_initUI() {
    m_list.Bind(this, "#List", &HolyChipSelFrame::_fillRelic);
    Click("#Btn1", &HolyChipSelFrame::_chooseAll);
    Click("#Btn2", [this] {
        m_choose(m_chosen);
        Close(true);
    });
}

void HolyChipSelFrame::_initData() {
    constexpr int Choose = 175110, Qualities = 175120;
    SetTitle(GetTextInfo(Choose));
    WriteTexts(*this, {{"#Title", Choose}, {"#Btn1.Label", 175111}, {"#Btn2.Label", Choose}, {"#Null.Label", 175112}});
    Listen(HolyChanged, [this] {
        // Spare chips can change while the screen is open, so a choice is cut to what is left; it
        // is never raised here.
        for (auto& [relic, count] : m_chosen) count = std::min(count, _spare(relic));
        _refresh();
    });
    m_chosen.clear();
    auto* panel = Get<D_Canvas>("#Item");
    panel->Image("Bkg", GetHeroHolyBkg(m_quality));
    panel->Image("Img", "ui/res/Holy/holy_%d.png", int(m_quality));
    panel->TextId("Name", Qualities + m_quality);

    std::vector<const T_HeroHoly_Data*> relics = Player_Holy::m_pThis->GetHeroHolysByQuality(m_quality, 1);
    std::erase_if(relics, [this](const T_HeroHoly_Data* relic) { return !relic->GetSpareChips(m_raised); });
    std::ranges::sort(relics, HolyFrame::SortHoly);
    std::vector<int> ids;
    // SortHoly puts high levels first. Reversed, the least developed relics head the list, and
    // _chooseAll, which walks it in order, takes their chips first.
    for (const T_HeroHoly_Data* relic : relics | std::views::reverse) ids.push_back(relic->id);
    Visible({{"#Null", ids.empty()}, {"#List", !ids.empty()}});
    m_list.BindItemDatas(ids);
    _refresh();
}

int HolyChipSelFrame::_sum() const {
    int sum = 0;
    for (const auto& [relic, count] : m_chosen) sum += count;
    return sum;
}

int HolyChipSelFrame::_spare(int relic) const {
    return Player_Holy::m_pThis->GetHeroHolyData(relic)->GetSpareChips(m_raised);
}

void HolyChipSelFrame::_fillRelic(D_Canvas& cell, int relic) {
    cell.Get<D_CommonRewardItemCanvas>("Item")->SetItem({GoodsKind::RelicChip, u16(relic), _spare(relic)}, this);
    cell.TextId("Name", StaticDB::GetHeroHolyInfo(u16(relic))->NameID);
    auto& counter = *cell.Get<D_Canvas>("C");
    // Reading with [] adds an entry of 0, so the map given to the callback can name relics without
    // chips.
    counter.Text("Num", "%d", m_chosen[relic]);
    for (const auto& [name, by] : {std::pair("MinBtn", -1), {"PlusBtn", 1}}) {
        D_Control* button = counter.Get(name);
        button->RemoveAllEvent();
        // The sign carries the direction and the size the relic: relic 7 gets the tags -7 and 7,
        // which _keep takes apart again.
        button->setTag(by * relic);
        button->AppendEvent(Evt_Keep, {this, &HolyChipSelFrame::_keep});
        button->OnClick([this, relic, by = by](D_Control*) { _change(relic, by); });
    }
    counter.Click("MaxBtn", [this, relic] { _change(relic, m_needed); });
}

void HolyChipSelFrame::_keep(D_Control* button) {
    const int relic = button->getTag();
    _change(std::abs(relic), relic > 0 ? 2 : -2);
}

// The number never exceeds the relic's spare chips, nor the chips that are still needed.
void HolyChipSelFrame::_change(int relic, int by) {
    int& count = m_chosen[relic];
    // With 10 needed, 7 chosen in all, and 2 of 5 spare chips chosen here, a step of 10 is cut to
    // 3 and the count becomes 5. A negative step passes std::min as it is and stops at 0.
    count = std::clamp(count + std::min(by, m_needed - _sum()), 0, _spare(relic));
    _refresh();
}

void HolyChipSelFrame::_chooseAll() {
    // Each call sees what the earlier ones took; once the total is reached, the rest add 0.
    for (int relic : m_list.GetItems()) _change(relic, m_needed);
}

void HolyChipSelFrame::_refresh() {
    const int sum = _sum();
    Text("#Item.Num", "%d/%d", sum, m_needed);
    Enable("#Btn1", m_list.Count());
    Enable("#Btn2", sum == m_needed);
    for (int i = 0; i < m_list.Count(); ++i)
        if (D_Canvas* cell = m_list.GetCellByIndex(i)) cell->Text("C.Num", "%d", m_chosen[m_list.GetItemCellData(i)]);
}
