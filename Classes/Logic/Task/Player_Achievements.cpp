/*
 * Keeps the player's achievements, daily tasks and opened chests as the server reports them, and
 * answers questions about progress and claimable rewards from that store. Answers of the server
 * are written to one file-wide record first; then the screens and tips are told, so that they read
 * the new state. Daily tasks and their comments arrive in separate messages and are joined by task
 * id, so either may be there without the other. Claiming merely sends a request, and the stored
 * progress changes when the server's update comes.
 */
#include "Classes/Logic/Task/Player_Achievements.h"

#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_Task.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "platform/Track.h"

// The maps are keyed by task id. A key in comments is also the key of its task in daily, which the
// lookups by kind rely on.
static struct {
    std::map<int, AchievementTask> achievements, daily;
    std::map<int, MSG_RESP_ACTIVETASKCOMMENT_TEMP> comments;  // for the daily tasks
    u32 openedBoxes = 0;
} s_tasks;

// Resets tasks, comments and chest bits together, so nothing of one player is left for the next.
// The reference from GetActiveTaskComments stays valid but then shows an empty map.
void Player_Achievements::Clear() { s_tasks = {}; }

const AchievementTask* Player_Achievements::GetAchievementTask(int id) { return Find(s_tasks.achievements, id); }
const AchievementTask* Player_Achievements::GetActiveTask(int id) { return Find(s_tasks.daily, id); }
u32 Player_Achievements::GetAcBoxGainStatus() { return s_tasks.openedBoxes; }
const std::map<int, MSG_RESP_ACTIVETASKCOMMENT_TEMP>& Player_Achievements::GetActiveTaskComments() {
    return s_tasks.comments;
}
const MSG_RESP_ACTIVETASKCOMMENT_TEMP* Player_Achievements::GetActiveTaskCommentInfo(int id) {
    return Find(s_tasks.comments, id);
}

// The map is sorted by id, so of several comments of one kind the lowest id decides. The result is
// null if no comment has the kind, and also if that first comment has no stored task; later ones
// aren't tried.
const AchievementTask* Player_Achievements::GetActiveTaskByMarkId(int kind) {
    for (const auto& [id, comment] : s_tasks.comments)
        if (comment.kind == kind) return GetActiveTask(id);
    return nullptr;
}

// ---- rewards that can be claimed

static int countClaimable(bool hidden) {
    return int(std::ranges::count_if(s_tasks.achievements, [=](const auto& entry) {
        const bool isListed = entry.first != Achievement_Boxes;  // the chests stand beside the list
        // The table is read just for listed achievements that can be claimed. An id without a
        // table row gives null and is counted neither as hidden nor as open.
        const ExtendTaskInfo* info =
            isListed && entry.second.IsClaimable() ? StaticDB::GetTaskInfo(entry.first) : nullptr;
        return info && (info->Hide == 1) == hidden;
    }));
}

int Player_Achievements::GetAchievementsGainNum() { return countClaimable(false); }

// Some gifts only lead to a screen, so they never count as claimable.
static bool isGiftClaimable(const T_CashRewardInfo& gift) {
    constexpr std::array Lasting{3, 4, 10};
    return !std::ranges::count(Lasting, gift.ID) &&
           my<Player_CashReward>()->GetRewardStatus(gift.ID) == CashReward_Done;
}

int Player_Achievements::GetRewardUncClaimedNum() {
    // Hidden achievements are counted here and the others in GetAchievementsGainNum, so the two
    // totals can be added without counting an achievement twice.
    int count = countClaimable(true) + int(std::ranges::count_if(StaticDB::GetCashRewards(), isGiftClaimable));
    for (const auto& [id, comment] : s_tasks.comments) {
        const AchievementTask* task = GetActiveTask(id);
        // The task can be null, because a new daily list empties the tasks but keeps the comments.
        // Two kinds are left out of the number even when their task is claimable.
        count += task && task->IsClaimable() && comment.kind != Active_Notice && comment.kind != Active_FromTheSecondOn;
    }
    return count;
}

void Player_Achievements::GainAchievementAward(int id, int box) {
    constexpr int FirstSteps = 52;
    RequestGainAchieveAward(id, box);
    const AchievementTask* task = GetAchievementTask(id);
    // The request doesn't touch the stored task, so its level is still the one before the claim.
    // Level 0 limits the event to the first stage of this achievement.
    if (id == FirstSteps && task && task->level == 0) NC::Notify(Track::FirstStepsClaimed);
}

// ---- achievements

// Ids from 100 to 199 are no achievements.
static bool isAchievement(const AchievementTask& task) { return task.id < 100 || task.id > 199; }

// A count goes to the achievements tip where the caller has worked one out, as after the full
// list; the other callers pass -1.
static void announceTips(int achievements) {
    NC::Notify(TipChanged, Tip_Achievements, achievements);
    NC::Notify(TipChanged, Tip_Calendar, -1);
}

// Merges the tasks into the stored ones instead of replacing them, unlike the daily list. An
// achievement leaves the map through Server_RespDeleteAchievement or Clear.
void Player_Achievements::Server_RespAchievementInfo(MSG_RESP_ACHIEVEMENTINFO* message) {
    int claimable = 0;
    for (const AchievementTask& task : message->tasks()) {
        if (!isAchievement(task)) continue;
        s_tasks.achievements[task.id] = task;
        claimable += task.IsClaimable();
    }
    s_tasks.openedBoxes = message->boxes;
    TaskCollectionFrame::m_pThis->Refresh();
    if (GameFrame::m_pThis.Shown()) announceTips(claimable);
}

// Reports achievements that the marketing services want to hear of.
static void reportMilestone(const AchievementTask& task) {
    struct Milestone {
        u8 task, level;
        std::vector<NC::Event<>> events;
    };
    // Both numbers must match: achievement 43 at level 0 sends two events, while achievement 13
    // sends its event at level 2 and nothing at levels 0 or 1.
    static const Milestone milestones[] = {{12, 0, {Track::Achievement12, Track::Achievement12Goal}},
                                           {13, 2, {Track::Achievement13}},
                                           {18, 0, {Track::Achievement18}},
                                           {20, 0, {Track::Achievement20}},
                                           {29, 0, {Track::Achievement29}},
                                           {43, 0, {Track::Achievement43, Track::Achievement43Goal}},
                                           {51, 0, {Track::Achievement51}}};
    for (const Milestone& milestone : milestones)
        if (milestone.task == task.id && milestone.level == task.level)
            for (const auto& event : milestone.events) NC::Notify(event);
}

void Player_Achievements::Server_RespUpdateAchievementInfo(MSG_RESP_UPDATEACHIEVEMENT* message) {
    const AchievementTask task = message->task;
    if (!isAchievement(task)) return;
    // Stores the new state and keeps the old one for the comparisons below. For an id not seen
    // before, the map first makes an empty entry, so the comparison is with default values.
    const AchievementTask before = std::exchange(s_tasks.achievements[task.id], task);
    s_tasks.openedBoxes = message->boxes;
    NC::Notify(TaskNewsTold, true);
    TaskCollectionFrame::m_pThis->Refresh();

    // Stays null unless the reward can be claimed and the table knows the task. Both the
    // announcement and the tracking below depend on it.
    const ExtendTaskInfo* info = task.IsClaimable() ? StaticDB::GetTaskInfo(task.id) : nullptr;
    const bool isNewState = before.done != task.done || before.taken != task.taken;
    if (info && isNewState && !info->Hide) NC::Notify(AchievementReached, task.id);
    TaskCollectionFrame::m_pThis->RefershCashTask();
    announceTips(-1);
    if (GameLogic::m_pThis->GetState() == State_HomeCity) GetSelfScene()->UpdateCityCenterTip();

    // A repeated message with the same done, taken and level is not tracked again. A step from
    // level 1 to 2 with done and taken unchanged passes, though it isn't announced as
    // AchievementReached.
    if (!info || (!isNewState && before.level == task.level)) return;
    if (!info->Hide) {
        NC::Notify(Track::FbAchievement, FormatText("fb_content_id:%d&fb_level:%d", {task.id, task.level}));
        NC::Notify(Track::AfAchievement, FormatText("af_content_id:%d&af_level:%d", {task.id, task.level}));
    }
    // Stands outside the test for Hide, so a hidden achievement can be a milestone too.
    reportMilestone(task);
}

void Player_Achievements::Server_RespDeleteAchievement(MSG_RESP_DELETEACHIEVEMENT* message) {
    // erase returns 0 for an unknown id, and then no screen needs a refresh.
    if (!s_tasks.achievements.erase(message->task)) return;
    TaskCollectionFrame::m_pThis->Refresh();
    TaskCollectionFrame::m_pThis->RefershCashTask();
    announceTips(-1);
}

// ---- tasks of the day

static void refreshDaily() {
    NC::Notify(TaskNewsTold, true);
    TaskCollectionFrame::m_pThis->RefershCashTask();
    NC::Notify(TipChanged, Tip_Calendar, -1);
}

void Player_Achievements::Server_RespActiveTaskInfo(MSG_RESP_ACTIVETASKINFO* message) {
    // The message is the whole list of the day: a task that isn't in it is gone afterwards.
    s_tasks.daily.clear();
    for (const AchievementTask& task : message->tasks()) s_tasks.daily[task.id] = task;
    refreshDaily();
}

void Player_Achievements::Server_RespUpdateActiveTask(MSG_RESP_UPDATEACTIVETASK* message) {
    s_tasks.daily[message->task.id] = message->task;
    refreshDaily();
}

void Player_Achievements::Server_RespActiveTaskComment(MSG_RESP_ACTIVETASKCOMMENT* message) {
    for (const MSG_RESP_ACTIVETASKCOMMENT_TEMP& comment : message->comments()) {
        s_tasks.comments[comment.id] = comment;
        // The factor is set as soon as the comment arrives, whatever the progress of its task.
        if (comment.kind == Active_DoubleYield) my<Player>()->SetProductionFactor(2);
    }
    refreshDaily();
}
