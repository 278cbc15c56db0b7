/*
 * Shows a plan's gifts one kind at a time, with a tab for each kind that has entries. Show stores
 * the plan and the wanted kind, then opens the form; _initData subscribes to plan changes and
 * calls _refresh, which labels the tabs and hands the stored kind to _selTab. That fills one of
 * two lists, heroes or other gifts, and leaves the kind in m_section, from which _fillItem learns
 * how to draw its cells.
 */
#include "Classes/UI/Shop/NewHelicopterPlanPreviewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_UpgradePlan.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Hero/HeroMainFrame.h"

constexpr int Tabs = 5;

void NewHelicopterPlanPreviewFrame::Show(const T_UpgradeInfo& plan, int section) {
    // Both are set before the form opens, because _initData leads to _refresh, which reads them.
    // Just the address is kept, so the plan must outlive its use here.
    m_plan = &plan;
    m_section = section;
    Show(true);
}

void NewHelicopterPlanPreviewFrame::_initUI() {
    m_items.Bind(this, "#List", &NewHelicopterPlanPreviewFrame::_fillItem);
    m_heroes.Bind(this, "#HeroList", &NewHelicopterPlanPreviewFrame::_setHeroItem);
}

void NewHelicopterPlanPreviewFrame::_initData() {
    Listen(UpgradePlansChanged, &NewHelicopterPlanPreviewFrame::_refresh);
    _refresh();
}

void NewHelicopterPlanPreviewFrame::_refresh() {
    if (!IsShow()) return;
    if (!Player_UpgradePlan::m_pThis->IsShowUpgrade()) return Close(false);
    std::vector<const T_UpgradeType*> sections;
    for (const T_UpgradeType& section : m_plan->types)
        if (section.HasEntries()) sections.push_back(&section);
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, Tabs, [&](D_Canvas& tab, int n) {
        // Tabs count from 1 and sections from 0. With three filled kinds, T_1 to T_3 are shown and
        // T_4 and T_5 hidden; a sixth kind would get no tab.
        tab.setVisible(size_t(n) <= sections.size());
        if (size_t(n) > sections.size()) return;
        const T_UpgradeType& section = *sections[size_t(n - 1)];
        // The tag holds the kind, not the tab's position, so clicks and the highlight in _selTab
        // still match when empty kinds are skipped.
        tab.setTag(section.TypeID);
        tab.TextId("Label", section.Text1);
        tab.OnClick([this](D_Control* tab) { _selTab(tab->getTag()); });
    });
    // m_section outlasts a refresh, so the player stays on his kind as long as it has entries.
    _selTab(m_section);
}

// If the plan has no gifts of this kind, its items are shown.
void NewHelicopterPlanPreviewFrame::_selTab(int kind) {
    const auto find = [&](int kind) {
        return std::ranges::find_if(m_plan->types,
                                    [=](const auto& type) { return type.TypeID == kind && type.HasEntries(); });
    };
    auto section = find(kind);
    // The argument also assigns kind, so the highlight, the visible list and m_section all follow
    // the fallback.
    if (section == m_plan->types.end()) section = find(kind = Upgrade_Items);
    m_section = kind;
    constexpr TabPictures Look{"Img", "ui/res/btn/friend_sel.png", "ui/res/btn/friend_nor.png"};
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, Tabs, [&](D_Canvas& tab, int) { Look(&tab, tab.getTag() == kind); });
    Visible({{"#HeroList", kind == Upgrade_Heroes}, {"#List", kind != Upgrade_Heroes}});
    // Even the items can be missing. The list is then emptied, so that no cells of an earlier kind
    // remain.
    if (section == m_plan->types.end()) return m_items.BindItemDatas({});
    if (kind == Upgrade_Heroes)
        m_heroes.BindItemDatas(std::vector(section->heroes));
    else
        m_items.BindItemDatas(std::vector(section->entries));
}

void NewHelicopterPlanPreviewFrame::_fillItem(D_Canvas& cell, const T_UpgradePair& entry) {
    constexpr std::pair<int, ItemCellKind> Kinds[] = {{Upgrade_Pets, ItemCell_Pet},
                                                      {Upgrade_Items, ItemCell_Item},
                                                      {Upgrade_Equipment, ItemCell_Equip},
                                                      {Upgrade_Holy, ItemCell_Holy}};
    // Compares m_section with the first half of each pair; a kind outside the table yields
    // std::end, and the item is hidden.
    const auto* kind = std::ranges::find(Kinds, m_section, &std::pair<int, ItemCellKind>::first);
    cell.Visible("Item", kind != std::end(Kinds));
    if (kind != std::end(Kinds))
        cell.Get<D_ItemNewCanvas>("Item")->SetMatchItem(
            {.id = u32(entry.id), .count = entry.amount, .kind = kind->second});
}

void NewHelicopterPlanPreviewFrame::_setHeroItem(D_Canvas& cell, const T_UpgradeHeroItem& entry) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(entry.HeroId));
    if (!hero) return;
    auto* head = cell.Get<D_HeroNewCanvas>("Hero");
    head->SetHero(hero);
    head->SetTouchEnable(true);
    // A TopLevel of 0, or one that the table lacks, gives null, and the star is left as it is.
    if (const TopLevelInfo* top = entry.TopLevel > 0 ? StaticDB::GetTopLevelInfoByLvl(entry.TopLevel) : nullptr) {
        head->Text("CanvasStar.LabelStar", top->ShowLv);
        head->Image("CanvasStar.ImageStar", "ui/res/common/star04.png");
    }
    head->SetLabelBottom(FormatText(GetTextInfo(Phrase::ShortLevel), {entry.Lv}).c_str());
    head->OnClick([hero](D_Control*) { HeroMainFrame::m_pThis->ShowFromManualHero(hero, {}); });
}
