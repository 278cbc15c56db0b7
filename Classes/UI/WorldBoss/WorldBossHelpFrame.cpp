/*
 * Shows the help for one world boss on two tabs: the rules, and a list of rewards by rank or by
 * score. Show stores the boss before the form opens, so that _initData can load that boss's rows
 * and start on the rules tab. _changeTab then shows one half, hides the other and sets the texts
 * of the half on view, while the list has its rows filled by _fillRow.
 */
#include "Classes/UI/WorldBoss/WorldBossHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Common/Cells/RankBadge.h"

#define PAGES "FormBaseMain.CanvasRight."
constexpr const char *Help = PAGES "HelpCanvs", *Prizes = PAGES "RewardCanvs";

// Ids of texts, by boss: the rules, and the rewards.
constexpr std::pair<int, int> Texts[] = {
    {110085, 110086}, {110087, 110088}, {110089, 110090}, {110091, 110092}, {110182, 110183}};

void WorldBossHelpFrame::Show(WB_ActivityType activity) {
    m_activity = activity;
    FormBase::Show(true);
}

void WorldBossHelpFrame::_initUI() {
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _changeTab(tab->getTag()); });
    m_rewards.Bind(this, PAGES "RewardCanvs.ListBoxReward", &WorldBossHelpFrame::_fillRow);
}

void WorldBossHelpFrame::_setText() {
    TextId(PAGES "RewardCanvs.LabeReward", Phrase::Rewards);
    TextId(PAGES "HelpCanvs.RuleCanvs.SelectNameLabel", Phrase::HowItWorks);
    TextId(PAGES "HelpCanvs.RewardIntroCanvs.SelectNameLabel", Phrase::Rewards);
}

void WorldBossHelpFrame::_initData() {
    // std::exchange hands back the boss listed before, so the rows are rebuilt only for a
    // different boss. At the first opening m_listed is empty, which equals no boss, so the rows
    // are loaded then, too.
    if (std::exchange(m_listed, m_activity) != m_activity) {
        // The reward table counts bosses from 1, the activities from 0.
        const T_WorldRewardInfo* info = StaticDB::GetWorldRewardInfo(u8(m_activity + 1));
        std::vector<const T_WorldReward*> rows;
        // The list holds pointers into the table, not copies. A boss without a table entry gets an
        // empty list.
        for (size_t i = 0; info && i < info->rows.size(); ++i) rows.push_back(&info->rows[i]);
        m_rewards.BindItemDatas(std::move(rows));
    }
    Visible({{"#CanvasTabs.CanvasTab_1", true}, {"#CanvasTabs.CanvasTab_2", true}});
    D_Control* rules = Get("#CanvasTabs.CanvasTab_1");
    _doActionAsTabUI(Get<D_Canvas>("#CanvasTabs"), rules, true, {});
    _changeTab(rules->getTag());
}

void WorldBossHelpFrame::_changeTab(int tab) {
    constexpr int Rules = 1, ByRank = 1202, ByScore = 110054;
    HideLeftovers({"FormBaseMain.CanvasTitle.LabelTitle"});  // the tabs stand in its place
    Visible({{Help, tab == Rules}, {Prizes, tab != Rules}});
    if (tab == Rules) {
        ScrollText(PAGES "HelpCanvs.RuleCanvs.LabelTip", GetTextInfo(Texts[m_activity].first));
        ScrollText(PAGES "HelpCanvs.RewardIntroCanvs.LabelTip", GetTextInfo(Texts[m_activity].second));
    } else {
        TextId(PAGES "RewardCanvs.LabeRank", m_activity == WB_Donate ? ByScore : ByRank);
    }
}

// From the row's far end towards the ranks, with a gap before the first one, too.
static void placeRewards(D_Canvas& row) {
    // The extra gap goes the same way as the layout: to the right if IsArial(), otherwise to the
    // left from the far end.
    constexpr int Gap = 8;
    Tool_forceDoLayout(&row, Gap, {.fromFarEnd = !IsArial()});
    for (D_Control* reward : row.GetControls())
        reward->setPositionX(reward->getPositionX() + float(GetFixedPos(IsArial() ? Gap : -Gap)));
}

void WorldBossHelpFrame::_fillRow(D_Canvas& row, const T_WorldReward* reward) {
    auto& item = *row.Get<D_Canvas>("CanvasItem");
    const auto number = WorldBossMgr::FormatThousandsSeparator;
    // Ranks 2 to 2 show a medal and no text, 4 to 4 show "4", 4 to 10 show "4-10". An upper end
    // below 1 means that the range is open: 500 to 0 shows "> 500".
    const bool isOne = reward->low == reward->high, hasMedal = isOne && reward->high >= 1 && reward->high <= 3;
    item.Visible("CanvasRank", hasMedal);
    if (hasMedal) ShowRankBadge(item, reward->low, "CanvasRank.ImgRankNumBg", "CanvasRank.LabelRank");
    item.Text("LabeRank", hasMedal           ? ""
                          : reward->high < 1 ? FormatText("> %s", {number(reward->low)})
                          : isOne            ? number(reward->low)
                                             : FormatText("%s-%s", {number(reward->low), number(reward->high)}));
    item.Rewards("CanvasReward", reward->items);
    placeRewards(*item.Get<D_Canvas>("CanvasReward"));
}
