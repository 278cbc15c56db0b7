// The page of daily rewards: daily tasks, gifts, and achievements without a category.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Task.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/AchievementHandler.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/PlainReward.h"
#include "Classes/UI/Task/ClaimRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

// Gathers the rows of the daily page from several sources and shows them as one list. A source is
// a static DailyTasks object with a place and a function; Collect runs the functions in rising
// order of place, here 1 for active tasks and 3 for achievements. RefershCashTask stores the rows
// in m_daily and gives the list only their indexes, through which _fillDaily and the button find a
// row again. Each row carries its own action, whose result decides whether the reward flies. The
// map is a local static, so it is made on first use, even when static objects of other files come
// first.
std::map<int, DailyTasks::Add>& DailyTasks::_all() {
    static std::map<int, Add> all;
    return all;
}

std::vector<DailyTask> DailyTasks::Collect() {
    std::vector<DailyTask> rows;
    for (const auto& [place, add] : _all()) add(rows);
    return rows;
}

// Rebuilds the whole page from its sources; a hidden screen or another page is left alone.
void TaskCollectionFrame::RefershCashTask() {
    if (!IsShow() || m_page != TaskPage_Daily) return;
    m_daily = DailyTasks::Collect();
    std::vector<int> rows;
    for (int row = 0; row < int(m_daily.size()); ++row) rows.push_back(row);
    // Binds indexes into m_daily, which therefore has to be replaced before this.
    m_dailyList.BindItemDatas(std::move(rows));
    // Scrolls to the first row that can be claimed. A row without an action doesn't count, and
    // with none found the view isn't moved.
    const auto claimable =
        std::ranges::find_if(m_daily, [](const DailyTask& task) { return task.state == Daily_Claim && task.act; });
    if (claimable != m_daily.end()) m_dailyList.GetListBox()->AdjustViewAtIndex(int(claimable - m_daily.begin()));
    _refreshTip();
}

static void showHero(D_Canvas& place, u16 id) {
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(id)) place.Image("ImgHero", GetHeroPortrait(*hero));
}

// A row has a place for each kind of reward, and one more for a second reward.
static void showRewards(D_Canvas& row, const std::vector<TypeResInfoBig>& rewards) {
    // Cells are used again for other rows, so all four places are hidden before the needed ones
    // are shown.
    row.Visible({{"CashCanvs", false}, {"HeroCanvs", false}, {"ItemCanvs", false}, {"ItemCanvs_1", false}});
    // A row shows two rewards at most; further ones are left out of the picture but stay in the
    // task.
    for (size_t i = 0; i < std::min<size_t>(rewards.size(), 2); ++i) {
        const u16 kind = rewards[i].kind;
        // The first reward picks its place by kind. The second goes to ItemCanvs_1 and is drawn as
        // an item whatever its kind.
        auto& place = *row.Get<D_Canvas>(i                         ? "ItemCanvs_1"
                                         : kind == GoodsKind::Item ? "ItemCanvs"
                                         : kind == GoodsKind::Hero ? "HeroCanvs"
                                                                   : "CashCanvs");
        place.setVisible(true);
        if (i || kind == GoodsKind::Item)
            ItemIn(place, true).SetTypeResInfoBig(rewards[i]);
        else if (kind == GoodsKind::Hero)
            showHero(place, rewards[i].id);
        else
            ShowPlainReward(place, "RewardImg", "NumLabel", &rewards[i], TaskCollectionFrame::m_pThis);
    }
}

void TaskCollectionFrame::_fillDaily(D_Canvas& cell, int row) {
    const DailyTask& task = m_daily[row];
    // A row that leads somewhere is always blue; others are blue only when their source asks for
    // it.
    const bool leads = task.state == Daily_Go, isBlue = leads || task.isBlue;
    cell.Image("IconCanvs.Img", task.icon);
    cell.Visible("LabelComment");
    cell.Text("LabelComment", task.text);
    cell.Visible("CompletedLabel", !task.progress.empty());
    cell.Text("CompletedLabel", task.progress);
    // A row without a colour of its own takes it from the template, not from the cell, which may
    // still have the colour of the row it showed before.
    const auto* asLaidOut = m_dailyList.GetListBox()->GetTemplate()->Get<D_Label>("ItemCanvas.CompletedLabel");
    cell.Get<D_Label>("CompletedLabel")->SetColor(task.progressColor.value_or(asLaidOut->GetColor()));
    cell.HideLeftovers({"LabelComment_1", "TimeLabel"});
    showRewards(cell, task.rewards);
    if (cell.GetControl("LabelComment_1") && cell.Get("ItemCanvs_1")->isVisible()) {  // leaves room for two rewards
        cell.Visible({{"LabelComment", false}, {"LabelComment_1", true}});
        cell.Text("LabelComment_1", task.text);
    }
    // Relies on the order of the states: those before Daily_Done show the button, and Daily_Done
    // itself shows the mark.
    cell.Visible({{"RewardCanvs", task.state < Daily_Done}, {"OkBkg", task.state == Daily_Done}});
    // A text id of 0 means the row has no wording of its own, and its state chooses the label.
    cell.TextId("RewardCanvs.Label", task.button ? task.button : leads ? Phrase::Go : Phrase::Claim);
    // Some layouts have two pictures for the button, of which one is shown; the others have one
    // picture that is exchanged.
    if (cell.GetControl("RewardCanvs.ImageGo"))
        cell.Visible({{"RewardCanvs.ImageGo", isBlue}, {"RewardCanvs.ImageClaim", !isBlue}});
    else
        cell.Image("RewardCanvs.ImgBkg", isBlue ? "ui/res/btn/btn_blue.png" : "ui/res/btn/btn_nor.png");
    cell.Enable("RewardCanvs", task.state != Daily_Locked);
    // The row is looked up in m_daily at the moment of the tap. Without an action there is only
    // the sound, and the reward flies only if the action returns true. The sound is played here,
    // so the click's own is switched off.
    cell.Click(
        "RewardCanvs",
        [this, row] {
            constexpr int Taken = 6;
            AudioManager::m_pThis->PlayEffect(Taken);
            if (m_daily[row].act && m_daily[row].act()) PlayRewardFlyEffect(*m_dailyList.GetListBox(), row);
        },
        Audio_None);
}

// ---- daily tasks, as the server describes them

static void completeByGoing(int task) {
    constexpr int GreetInChatApp = 1;
    // The request goes out at the tap itself; nothing waits for the player to do anything first.
    RequesCompleteActiveTask(task);
    if (task == GreetInChatApp) PlatformImpl::LaunchTB();
}

static void addActiveTasks(std::vector<DailyTask>& rows) {
    auto* player = Player_Achievements::m_pThis.get();
    std::vector<const MSG_RESP_ACTIVETASKCOMMENT_TEMP*> comments;
    for (const auto& [id, comment] : player->GetActiveTaskComments()) {
        const AchievementTask* task = player->GetActiveTask(id);
        // A task of this kind stays hidden at a progress of 0 or 1 and appears from 2 on.
        const bool isTooEarly = comment.kind == Active_FromTheSecondOn && task && task->progress < 2;
        // Leaves out comments without a task, hidden ones, and tasks both done and taken. One that
        // is done but not taken stays, so its reward can be claimed.
        if (task && !comment.isHidden && !isTooEarly && !(task->done && task->taken)) comments.push_back(&comment);
    }
    // Stable, so comments with the same order keep the sequence in which the player's data lists
    // them.
    std::ranges::stable_sort(comments, {}, [](const auto* comment) { return comment->order; });

    for (const auto* comment : comments) {
        // Can't be null, as comments without a task were dropped above.
        const AchievementTask& task = *player->GetActiveTask(comment->id);
        DailyTask row{.icon = "icon/CashReward/1.pvr.ccz", .text = comment->GetText()};
        const TypeResInfoBig rewards[] = {{GoodsKind::Credit, 0, comment->credit},
                                          {GoodsKind::Honour, 0, comment->honour},
                                          {GoodsKind::HeroClips, 0, comment->heroClips},
                                          {GoodsKind::RedEssence, 0, comment->redEssence},
                                          {GoodsKind::BlueEssence, 0, comment->blueEssence}};
        // A task shows and claims only the first reward with an amount, in the order listed: with
        // no credit, 20 honour and 5 hero clips, it is the honour.
        const auto* reward = std::ranges::find_if(rewards, [](const TypeResInfoBig& reward) { return reward.amount; });
        // Notices get neither a reward nor a progress.
        if (comment->kind == Active_Notice || comment->kind == Active_DoubleYield) {
            row.state = Daily_Notice;
        } else {
            if (reward != std::end(rewards)) row.rewards = {*reward};
            // Done is tested first, so a finished task offers its reward even if its kind is
            // Active_Go.
            row.state = task.done ? Daily_Claim : comment->kind == Active_Go ? Daily_Go : Daily_Locked;
            const i64 goal = comment->goal;
            // The progress is capped at the goal: 7 of 5 reads 5/5.
            row.progress = FormatText("%d/%d", {std::min<i64>(u32(task.progress), goal), goal});
        }
        // Copies what it needs, because the action is kept in the row and runs long after this
        // loop has moved on.
        row.act = [id = comment->id, state = row.state, rewards = row.rewards] {
            // The comma calls completeByGoing and then returns true, so the row plays its effect
            // without a claim.
            if (state == Daily_Go) return completeByGoing(id), true;
            return ClaimRewards(rewards, TaskCollectionFrame::m_pThis, [id] { RequestGainActiveTaskAward(id); });
        };
        rows.push_back(std::move(row));
    }
}

static const DailyTasks s_active(1, addActiveTasks);

// ---- achievements without a category

static bool SortExtendTaskCollection(const ExtendTaskInfo* a, const ExtendTaskInfo* b) {
    // Pairs compare the OrderID first, and the KindID settles ties.
    return std::pair(a->OrderID, a->KindID) < std::pair(b->OrderID, b->KindID);
}

// Tells whether some reward finds no room. It stops at the first such reward, and kinds other than
// heroes and items need no room.
static bool hasNoRoom(const std::vector<TypeResInfoBig>& rewards) {
    CItemMgr* bag = CItemMgr::m_pThis;
    BaseFrame* screen = TaskCollectionFrame::m_pThis;
    return std::ranges::any_of(rewards, [=](const TypeResInfoBig& reward) {
        return reward.kind == GoodsKind::Hero   ? bag->judgeHeroIsFull(1, screen)
               : reward.kind == GoodsKind::Item ? bag->CheckItemIsFull(reward.id, reward.amount, screen)
                                                : false;
    });
}

static void addExtendTasks(std::vector<DailyTask>& rows) {
    constexpr std::array GoneOnceTaken{25, 26, 37};
    constexpr std::array PerPower{23, 24};
    constexpr int Sharing = 28, Share = 37206;
    auto* player = Player_Achievements::m_pThis.get();
    // A copy, so that sorting leaves the source's own list as it was.
    auto list = StaticDB::GetHiddenTasks();
    std::ranges::stable_sort(list, SortExtendTaskCollection);
    for (const ExtendTaskInfo* info : list) {
        // Achievement_Boxes is given no task on purpose, which makes the check below skip it.
        const AchievementTask* task =
            info->KindID == Achievement_Boxes ? nullptr : player->GetAchievementTask(info->KindID);
        // The row is about the level after the one reached: at level 2 the data of level 3 is
        // looked up. When there is no further level, the row is dropped.
        const TaskLevelInfo* level = task ? StaticDB::GetTaskLevelInfo(u16(info->KindID), task->level + 1) : nullptr;
        // The listed kinds vanish once their reward is taken; other kinds remain as done.
        if (!level || (task->done && task->taken && std::ranges::count(GoneOnceTaken, info->KindID))) continue;
        // For two kinds the goal grows with the player: a Num of 2 at a battle power of 5000 makes
        // 10000. The power is widened to 64 bits before multiplying, so the product doesn't
        // overflow an int.
        const i64 goal =
            level->Num * (std::ranges::count(PerPower, task->id) ? i64(GetMainPlayer()->GetBattlePower()) : 1);
        DailyTask row{.icon = info->ImageIcon, .text = GetTextInfo(level->TextId), .rewards = level->GetRewards()};
        if (level->SkillID)
            row.rewards = {{GoodsKind::Hero, u16(level->SkillID), 1}};  // nothing else comes with a hero
        // Claimable comes before done, as a task that is done may still have its reward waiting.
        row.state = task->IsClaimable() ? Daily_Claim : task->done ? Daily_Done : Daily_Locked;
        row.isBlue = row.state == Daily_Locked;
        row.progress = FormatText("%d/%d", {std::min<i64>(u32(task->progress), goal), goal});
        row.act = [id = info->KindID, rewards = row.rewards] {
            // Returning false keeps the reward from flying when nothing was claimed.
            if (id != Sharing && hasNoRoom(rewards)) return false;
            // The award is requested first, then the comma gives the result: true for all kinds
            // but Sharing, which is claimed without the effect.
            return Player_Achievements::m_pThis->GainAchievementAward(id, 0), id != Sharing;
        };
        // Replaces the state, label and action set above, so this has to come after them. With no
        // action, a tap on the button plays only the sound.
        if (info->KindID == Sharing && !task->done) {  // phones have nothing to share with
            row.state = Daily_Go;
            row.button = Share;
            row.act = nullptr;
        }
        rows.push_back(std::move(row));
    }
}

// Place 3 puts these rows after the active tasks and leaves place 2 free for a source between
// them.
static const DailyTasks s_extended(3, addExtendTasks);
