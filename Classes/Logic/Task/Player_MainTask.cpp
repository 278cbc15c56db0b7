/*
 * Keeps the chapter of main tasks in one static state, s_main, which the server's answers fill and
 * the getters read. An info answer replaces the chapter, its reward flag and its tasks; a reward
 * answer marks a task as claimed or closes the chapter's windows. Both answers change the state
 * first and then notify listeners and refresh the two task windows, which would otherwise draw old
 * data.
 */
#include "Classes/Logic/Task/Player_MainTask.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_MainTask.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Task/MainTaskFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "localdata/LocalFileManager.h"
#include "platform/Track.h"

template Player_MainTask* my();

// Shared by the whole file. GetMainTasks returns a reference into it, so entries found there may
// move or vanish with the next answer.
static struct {
    int chapter = 0;
    bool isTaken = false;
    std::vector<ExtBattleTask> tasks;
} s_main;

int Player_MainTask::GetMainTaskChapter() { return s_main.chapter; }
bool Player_MainTask::IsChapterRewardTaken() { return s_main.isTaken; }
const std::vector<ExtBattleTask>& Player_MainTask::GetMainTasks() { return s_main.tasks; }

bool Player_MainTask::IsMainTaskOpen() {
    // With 10 chapters, chapter 9 is open whatever the flag says, and chapter 10 is open until its
    // reward is taken.
    return s_main.chapter < StaticDB::GetMainTaskChapterCount() || !s_main.isTaken;
}

const T_MainTask* Player_MainTask::GetMainTask(int task) {
    const auto* rows = StaticDB::GetMainTaskInfo(s_main.chapter);
    return rows ? First(*rows, &T_MainTask::TaskId, task) : nullptr;
}

void Player_MainTask::MyRequestTaskReward(E_MainTaskClaim kind, int id) { RequestMainTaskAward(kind, id); }

// ---- order

static int Rank(const ExtBattleTask& task) { return task.taken ? 2 : task.done ? 0 : 1; }

// Rank decides before the id: a claimable task 9 (0, 9) precedes an open task 3 (1, 3), and a
// claimed task 1 (2, 1) comes last.
static bool SortMainTaskInfo(const ExtBattleTask& a, const ExtBattleTask& b) {
    return std::pair(Rank(a), int(a.id)) < std::pair(Rank(b), int(b.id));
}

// Puts the tasks into the places that the chapter gives them.
static std::vector<ExtBattleTask> InTheirPlaces(const std::vector<ExtBattleTask>& received) {
    std::vector<ExtBattleTask> placed;
    // Reads s_main.chapter, so the new chapter must be stored before this is called.
    const auto* rows = StaticDB::GetMainTaskInfo(s_main.chapter);
    // Places run from 1 to the number of received tasks. With three tasks whose rows have Sort 1,
    // 2 and 5, the third is never reached and the result has two.
    for (int place = 1; rows && place <= int(received.size()); ++place)
        for (const T_MainTask& row : *rows)
            if (row.Sort == place)
                std::ranges::copy_if(received, std::back_inserter(placed),
                                     [&](const ExtBattleTask& task) { return task.id == row.TaskId; });
    return placed;
}

// ---- answers

void Player_MainTask::Server_RespTaskInfo(const MSG_RESP_MAIN_TASK_INFO* message) {
    s_main.chapter = message->chapter;
    s_main.isTaken = message->isTaken == 1;
    std::vector<ExtBattleTask> received;
    for (const ExtBattleTask& task : message->tasks()) received.push_back(task);
    s_main.tasks = InTheirPlaces(received);
    // A shorter list means that some task found no place. Then the received list is used whole,
    // ordered by rank and id, so that no task is lost.
    if (s_main.tasks.size() >= received.size()) {
        // The sort must be stable: tasks of equal rank keep the places just given to them.
        std::ranges::stable_sort(s_main.tasks, {}, Rank);
    } else {
        s_main.tasks = std::move(received);
        std::ranges::sort(s_main.tasks, SortMainTaskInfo);
    }
    NC::Notify(MainTasksChanged);
    MainTaskFrame::m_pThis->Refresh(0);
    TaskCollectionFrame::m_pThis->RefreshMainTask(0);
}

// Reports two milestones of the account on this device.
static void CountClaim() {
    LocalFileManager* store = LocalFileManager::s_pInstance;
    const std::string key = "MainTaskComplet" + std::to_string(GetUserId());
    store->LoadCommonLoaclData();  // loaded first, because it is saved as a whole, with the entries of others
    const std::string* before = store->GetCommonLocalData(key);
    // A missing entry counts as 0, so the first claim stores 1. The key holds the user id, which
    // keeps accounts on one device apart.
    const int count = (before ? atoi(before->c_str()) : 0) + 1;
    store->UpdateCommonLocalData(key, std::to_string(count));
    // The count grows by one with each claim, so testing for equality reports a milestone once and
    // not at every later claim.
    if (count == 11) NC::Notify(Track::ElevenTasksDone);
    if (count == 50) NC::Notify(Track::FiftyTasksDone);
}

// Leaves s_main as it is; the next chapter arrives with Server_RespTaskInfo.
static void EndChapter(int id) {
    TaskCollectionFrame::m_pThis->SetClaimedMainTask(id);
    if (auto* tasks = MainTaskFrame::m_pThis.Shown()) tasks->Close(true);
    if (auto* collection = TaskCollectionFrame::m_pThis.Shown()) collection->Close(false);
    NC::Notify(MainTaskChanged, false);
    StepManager::m_pThis->ResetGuideSubStep(Guide_MainTaskTalk);  // each chapter has a talk of its own
    StepManager::m_pThis->PushGuideDelayCheck(Guide_MainTaskTalk);
}

static void TakeTask(int id) {
    for (ExtBattleTask& task : s_main.tasks)
        if (task.id == id) task.done = task.taken = 1;
    std::ranges::sort(s_main.tasks, SortMainTaskInfo);
    NC::Notify(MainTaskDone, u32(id));
}

void Player_MainTask::Server_RespTaskReward(const MSG_RESP_MAIN_TASK_REWARD* message) {
    enum { Done = 0, RefusedWithReason = 2 };
    const int id = message->id;
    if (message->result != Done) TaskCollectionFrame::m_pThis->SetTaskScollEnble(true);
    // Only result 2 gives the player a reason. Other failures change no task and just let the list
    // scroll again.
    Refuse(message->result == RefusedWithReason, Phrase::BagFull);
    if (message->result == Done) {
        message->kind == Claim_Chapter ? EndChapter(id) : TakeTask(id);
        // Chapter rewards count towards the milestones as well as single tasks.
        CountClaim();
    }
    NC::Notify(MainTasksChanged);
    // 0 stands for no claimed task: a refusal and a chapter reward both give 0, while claiming
    // task 7 gives 7.
    const int claimed = message->result == Done && message->kind == Claim_Task ? id : 0;
    MainTaskFrame::m_pThis->Refresh(claimed);
    TaskCollectionFrame::m_pThis->RefreshMainTask(claimed);
}
