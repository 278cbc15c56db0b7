#include "Classes/UI/Event/WorldTree/WorldTreeRankRewardsFrame.h"

#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"

void WorldTreeRankRewardsFrame::Show(T_ThemeActivityMode mode, int tab, bool animated) {
    m_mode = mode;
    FormBase::Show(animated);
    _triggerTabClick(tab ? "#TabConsortia" : "#TabPerson");
}

void WorldTreeRankRewardsFrame::_initUI() {
    m_bands.Bind(this, "#ListBoxPerson", &WorldTreeRankRewardsFrame::_fill);
    NumberWorldTreeTabs(*this);
    _bindTabClick("#CanvasTabs", &WorldTreeRankRewardsFrame::_onClickTab);
    Visible("#ListBoxPerson");
    HideLeftovers({"#ListBoxConsortia"});  // one list serves both tabs
}

void WorldTreeRankRewardsFrame::_onClickTab(D_Control* tab) {
    m_tab = tab->getTag();
    std::vector<const T_WorldTreeReward*> bands;
    const auto kind = m_tab ? T_ThemeActivity::AllianceRanks : T_ThemeActivity::Ranks;
    for (const T_WorldTreeReward& band : StaticDB::GetThemeActivity(m_mode).rewards[kind]) bands.push_back(&band);
    m_bands.BindItemDatas(std::move(bands));
}

void WorldTreeRankRewardsFrame::_fill(D_Canvas& row, const T_WorldTreeReward* band) {
    enum { OfPlayer = 175028, OfAlliance };
    const std::string ranks = band->TypeSecond ? FormatText("%d-%d", {band->TypeFirst, band->TypeSecond})
                                               : FormatText("%d", {band->TypeFirst});
    row.TextId("LabelTitle", m_tab ? OfAlliance : OfPlayer, ranks);
    row.Rewards("CanvasRewards", band->Reward, {.gap = 10});
}
