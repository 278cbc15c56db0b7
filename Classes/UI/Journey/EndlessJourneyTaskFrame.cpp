/*
 * Lists the journey's tasks with their progress and rewards, and requests a reward in one of two
 * ways. _refresh sorts the tasks and lets _showTask fill a row for each, whose buttons bring the
 * task's id to _claim or _watch. Both keep the id in m_task, where GetTaskId offers it to other
 * code. A change of the tasks repaints the list without moving it.
 */
#include "Classes/UI/Journey/EndlessJourneyTaskFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EndlessSeason.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_ListBox.h"

enum E_Way { Way_ByVideo = 2, Way_Done = 3 };
constexpr int FirstTasksVideo = 18, OthersVideo = 19;

void EndlessJourneyTaskFrame::_initData() {
    // Both placements are requested on opening, ahead of a click on a video button.
    for (int placement : {FirstTasksVideo, OthersVideo}) PlatformImpl::loadVideoByAdsScene(placement);
    Listen(JourneyTasksChanged, [this] { _refresh(true); });
    _refresh(false);
}

// Tasks that can be claimed come first, claimed tasks last.
void EndlessJourneyTaskFrame::_refresh(bool staysInPlace) {
    // This is a copy, so sorting doesn't disturb the player's record.
    std::vector<ExtBattleTask> tasks = my<Player_Journey>()->GetTasks();
    // Tuples compare from the left, and false comes before true. A done task gives (false, false,
    // id), an unfinished one (false, true, id), and a claimed one starts with true. The id settles
    // ties, so that rows don't swap places between repaints.
    std::ranges::sort(tasks, {},
                      [](const ExtBattleTask& task) { return std::tuple(bool(task.taken), !task.done, int(task.id)); });
    Visible("#CanvasEmpty", tasks.empty());
    auto* list = Get<D_ListBox>("#ListRank");
    list->Build(int(tasks.size()), staysInPlace, list->GetViewOffset(), {});
    for (int i = 0; i < int(tasks.size()); ++i)
        _showTask(*list->Data(i)->Get<D_Canvas>("CanvasCell1"), tasks[size_t(i)]);
}

void EndlessJourneyTaskFrame::_showTask(D_Canvas& row, const ExtBattleTask& state) {
    constexpr int MostRewards = 6;
    // An id of 0 isn't looked up. It hides the row, as does an id without an entry in the table.
    const T_EndlessChallenge* task = state.id ? StaticDB::GetChallengeTask(state.id) : nullptr;
    row.setVisible(task);
    if (!task) return;
    row.TextId("LabelDes", task->TextID);
    row.Text("LabelCount", " (%d/%d)", state.progress, task->Condition_Num);
    row.ForEach("RewardList.Item%d", 0, MostRewards - 1, [&](D_Canvas& cell, int place) {
        // Cells beyond the last reward are hidden and skipped, which keeps the index inside
        // Reward.
        cell.setVisible(place < int(task->Reward.size()));
        if (cell.isVisible()) ItemIn(cell, true).SetTypeResInfoBig(task->Reward[size_t(place)]);
    });
    PlaceRow(row.Get<D_Canvas>("RewardList"), 5);
    const bool isClosed = my<Player_Journey>()->GetInfo().closed;
    // The video button needs an unfinished task that allows it and a season that is still open.
    // BtnGet is visible before the task is done, but enabled only when the reward can be claimed.
    row.Visible({{"LabelCount", !state.taken},
                 {"BtnAdv", !state.done && task->AdComplete == 1 && !isClosed},
                 {"BtnGet", !state.taken},
                 {"ImgGet", state.taken}});
    row.Enable("BtnGet", state.IsClaimable());
    row.Get("BtnAdv")->SetTouchEnable(!state.done);
    // The handlers keep the id by value, since state belongs to a list that is gone once _refresh
    // returns.
    row.Click("BtnGet", [this, id = task->Id] { _claim(id); });
    row.Click("BtnAdv", [this, id = task->Id] { _watch(id); });
}

// Asks first if some would be lost. Whether the bag has places for them the server knows.
void EndlessJourneyTaskFrame::_claim(int id) {
    constexpr int ItemsLost = 42790, ResourcesLost = 34972;
    m_task = id;
    const T_EndlessChallenge* task = StaticDB::GetChallengeTask(id);
    if (!task) return;
    std::vector<ItemInfo> items;
    bool losesResources = false;
    // Items are collected and checked together, because they share the bag; other kinds are
    // checked one by one.
    for (const TypeResInfoBig& reward : task->Reward)
        if (reward.kind == GoodsKind::Item)
            items.push_back({reward.id, u16(reward.amount)});
        else
            losesResources |= IsPlayerRewardTypeResFull(u8(reward.kind), u32(reward.amount));
    // Only a full stack leads to the question; other results go on to the request.
    const bool losesItems = CItemMgr::m_pThis->CheckAddBunchItemToBagValid(items) == AddItem_StackFull;
    const auto claim = [id] { RequestELTaskGetReward(id, Way_Done); };
    if (!losesItems && !losesResources) return claim();
    // If both kinds would be lost, the text about the items is shown. The request is sent only
    // through the callback.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, losesItems ? ItemsLost : ResourcesLost, claim);
}

// Players with the towers' privilege get the reward without a video.
void EndlessJourneyTaskFrame::_watch(int id) {
    m_task = id;
    if (my<Player_TowerDefence>()->IsTDPrivilegeBuyed()) return RequestELTaskGetReward(id, Way_ByVideo);
    // Task 1 has its own placement, 18; the others share 19.
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(id == 1 ? FirstTasksVideo : OthersVideo);
}
