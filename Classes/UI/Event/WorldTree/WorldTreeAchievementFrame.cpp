/*
 * Shows the goals of an event in two lists, 0 for the player and 1 for his alliance, and claims
 * their rewards. Opening it asks the server for the progress, and no goals are listed until the
 * answer has filled m_info and set m_isTold. A click on a reached goal sends a claim, whose answer
 * updates m_info and rebuilds the open list. Both answers also pass the news on to
 * ActivityExWorldTreeSubFrame.
 */
#include "Classes/UI/Event/WorldTree/WorldTreeAchievementFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

void WorldTreeAchievementFrame::Show(T_ThemeActivityMode mode) {
    // The rows read m_mode, so it is set before the screen opens and cannot change while it is
    // shown.
    if (IsShow()) return;
    m_mode = mode;
    Show(true);
    TextId("#Title", WorldTreeLookOf(mode).goals);
}

void WorldTreeAchievementFrame::_initUI() {
    for (size_t list = 0; list < m_goals.size(); ++list)
        m_goals[list].Bind(
            this, WorldTreeLists[list],
            [this, list](WorldTreeAchievementFrame*, D_Canvas& row, const Goal& goal) { _fill(row, goal, list); });
    NumberWorldTreeTabs(*this);
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) {
        // The tag becomes the index into the lists and the claimed ids, so it must be 0 or 1.
        m_tab = size_t(tab->getTag());
        ShowWorldTreeList(*this, m_tab);
        _refresh();
    });
}

void WorldTreeAchievementFrame::_initData() {
    // The tab click below calls _refresh, which would list the goals of the last visit if this
    // were still true.
    m_isTold = false;
    for (auto& goals : m_goals) goals.BindItemDatas({});  // each visit begins at the top
    _triggerTabClick("#TabPerson");
    RequestWorldTreeAchieveInfo();
}

void WorldTreeAchievementFrame::_refresh() {
    if (!IsShow()) return;
    if (m_isTold) _listGoals();
    // A tab gets its mark only while the other one is open, and only a value of exactly 1 counts
    // as news.
    _refreshRedTip("#TabPerson", m_tab != 0 && m_info.hasNews[0] == 1);
    _refreshRedTip("#TabConsortia", m_tab != 1 && m_info.hasNews[1] == 1);
}

// Goals that can be claimed come first, claimed goals last.
void WorldTreeAchievementFrame::_listGoals() {
    const auto& rows =
        StaticDB::GetThemeActivity(m_mode).rewards[m_tab ? T_ThemeActivity::AllianceGoals : T_ThemeActivity::Goals];
    const std::array<u8, 30>& ids = m_info.claimed[m_tab];
    // Only the first claimedCounts entries are valid, and the number is capped at the 30 that the
    // array holds.
    const auto claimed = std::span(ids).first(std::min<size_t>(m_info.claimedCounts[m_tab], ids.size()));
    std::vector<Goal> goals;
    for (const T_WorldTreeReward& row : rows)
        goals.push_back({&row, m_tab ? i64(m_info.allianceProgress) : i64(m_info.progress),
                         std::ranges::count(claimed, row.Points) > 0});
    // Goals with the same Order are sorted by their Points, from low to high.
    std::ranges::stable_sort(goals, {}, [](const Goal& goal) { return std::pair(goal.Order(), goal.row->Points); });
    // The flag is true only if the list already has rows: the first filling after _initData passes
    // false, a rebuild after a claim true.
    m_goals[m_tab].BindItemDatas(std::move(goals), m_goals[m_tab].Count() > 0);
}

void WorldTreeAchievementFrame::_fill(D_Canvas& row, const Goal& goal, size_t list) {
    const WorldTreeLook& look = WorldTreeLookOf(m_mode);
    const i64 most = goal.row->TypeFirst;
    row.TextId("LabelTitle", list ? look.allianceGoal : look.goal, most);
    // A progress of 130 towards 100 is shown as (100/100).
    row.Text("LabelNum", "(%d/%d)", std::min(goal.progress, most), most);
    row.Rewards("CanvasRewards", goal.row->Reward, {.gap = 10});
    row.Visible({{"ImageOk", goal.isClaimed}, {"Button", !goal.isClaimed}});
    row.Image("Button.Image", goal.IsReached() ? "ui/res/btn/btn_blue.png" : "ui/res/btn/btn_nor.png");
    row.TextId("Button.Label", goal.IsReached() ? Phrase::Collect : Phrase::GoThere);
    // The goal is captured by copy, because the list it came from is replaced at each rebuild.
    row.Click("Button", [this, goal] { _click(goal); });
}

void WorldTreeAchievementFrame::_click(const Goal& goal) {
    // The button of an unreached goal reads GoThere, and a click ends this screen instead of
    // sending a claim.
    if (!goal.IsReached()) return FrameManager::m_pThis->EndScreen(this);
    if (HasMailRoom()) RequestWorldTreeAchievementGain(u8(m_tab), u8(goal.row->Points), m_mode);
}

void WorldTreeAchievementFrame::Server_RespWorldTreeAchieveInfo(const MSG_RESP_WORLDTREE_ACHIEVEMENT_INFO* message) {
    m_info = *message;
    m_isTold = true;
    _refresh();
    ActivityExWorldTreeSubFrame::m_pThis->MarkGoals(m_info.hasNews[0] == 1 || m_info.hasNews[1] == 1);
}

void WorldTreeAchievementFrame::Server_RespWorldTreeAchieveGain(const MSG_RESP_WORLDTREE_ACHIEVEMENT_GAIN* message) {
    // The enum counts on from Taken, so BagFull is 3 and NoAlliance is 4.
    enum { Taken = 2, BagFull, NoAlliance };
    ToastFor(message->result, {{Taken, Phrase::AlreadyTaken}, {NoAlliance, Phrase::NoAlliance}});
    if (message->result == BagFull) CItemMgr::m_pThis->ShowAddItemErrorTip(AddItem_NoSlot, this, false);
    // After a refusal m_info stays as it was, and the goal keeps its button.
    if (message->result) return;
    // Any value but 0 means the alliance, which keeps the index within the two lists.
    const size_t list = message->list ? 1 : 0;
    m_info.allianceProgress = message->allianceProgress;
    m_info.progress = message->progress;
    m_info.hasNews[list] = message->hasNews;
    u8& count = m_info.claimedCounts[list];
    // Noting the id lets _listGoals show the goal as claimed without asking the server again. Once
    // the array is full, further ids are dropped.
    if (count < m_info.claimed[list].size()) m_info.claimed[list][count++] = message->id;
    if (message->rewardCount) GainRewardPopFrame::m_pThis->Show(FirstRewards(message->rewards, message->rewardCount));
    _refresh();
    // News in either list is enough, so claiming the last goal of one does not clear the mark
    // while the other still has some.
    ActivityExWorldTreeSubFrame::m_pThis->MarkGoals(m_info.hasNews[0] == 1 || m_info.hasNews[1] == 1);
}
