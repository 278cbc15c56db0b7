/*
 * Shows which ranks earn which rewards, in one list for players and one for alliances. _initUI
 * binds both lists and the tabs once, Show binds the records of the requested mode and then opens
 * one list by triggering its tab.
 */
#include "Classes/UI/Event/WorldTree/WorldTreeRankRewardsFrame.h"

#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"

static void fill(D_Canvas& row, const T_WorldTreeReward& band, size_t list) {
    enum { OfPlayer = 175028, OfAlliance };
    // A TypeSecond of 0 means a single rank: 4 and 10 give "4-10", 1 and 0 give "1".
    const std::string ranks =
        band.TypeSecond ? FormatText("%d-%d", {band.TypeFirst, band.TypeSecond}) : FormatText("%d", {band.TypeFirst});
    row.TextId("LabelTitle", list ? OfAlliance : OfPlayer, ranks);
    row.Rewards("CanvasRewards", band.Reward, {.gap = 10});
}

void WorldTreeRankRewardsFrame::Show(T_ThemeActivityMode mode, int tab, bool animated) {
    FormBase::Show(animated);
    for (size_t list = 0; list < m_bands.size(); ++list) {
        std::vector<const T_WorldTreeReward*> bands;
        const auto kind = list ? T_ThemeActivity::AllianceRanks : T_ThemeActivity::Ranks;
        // Taken by reference, so the pointers lead to the records in StaticDB and not to a copy
        // that ends with the loop.
        for (const T_WorldTreeReward& band : StaticDB::GetThemeActivity(mode).rewards[kind]) bands.push_back(&band);
        m_bands[list].BindItemDatas(std::move(bands));
    }
    _triggerTabClick(tab ? "#TabConsortia" : "#TabPerson");
}

void WorldTreeRankRewardsFrame::_initUI() {
    for (size_t list = 0; list < m_bands.size(); ++list)
        m_bands[list].Bind(this, WorldTreeLists[list],
                           [list](WorldTreeRankRewardsFrame*, D_Canvas& row, const T_WorldTreeReward* band) {
                               // The number of the list is captured by value, as the loop is long
                               // over when a row is filled.
                               fill(row, *band, list);
                           });
    NumberWorldTreeTabs(*this);
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { ShowWorldTreeList(*this, size_t(tab->getTag())); });
}
