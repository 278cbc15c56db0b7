/*
 * Lists an activity's tasks and lets the player go to one or claim its reward. _beginData empties
 * the list and asks the server for the progress; MiniGameTasksChanged then calls _refresh, which
 * filters, sorts and binds the tasks. The rows join two sources: the static table for the task and
 * the player's record for its state.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCommonTasksForm.h"

#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Common/Cells/RewardPlaces.h"
#include "Classes/UI/Common/FrameManager.h"

void MiniGameCommonTasksForm::Show(E_ACTIVITY_TYPEID activity, int group, bool animated) {
    // _tasks relies on this test and dereferences the same lookup without one.
    if (!StaticDB::GetMiniGameCommonFunctions(activity)) return;
    m_activity = activity;
    m_group = group;
    FormBase2::Show(animated);
}

void MiniGameCommonTasksForm::_beginUI() {
    FormBase2::_beginUI();
    m_rows.Bind(this, "CanvasMain.ListBox", &MiniGameCommonTasksForm::_fillTask);
}

void MiniGameCommonTasksForm::_beginData() {
    FormBase2::_beginData();
    m_rows.BindItemDatas({});
    // Listening starts before the request goes out, so that its answer finds a listener.
    Listen(MiniGameTasksChanged, &MiniGameCommonTasksForm::_refresh);
    RequestMiniGameCommonTaskInfo(m_activity);
}

const std::vector<MiniGameCommonTasksForm::Task>& MiniGameCommonTasksForm::_tasks() const {
    return StaticDB::GetMiniGameCommonFunctions(m_activity)->tasks;
}

int MiniGameCommonTasksForm::_stateOf(const Task& task) const {
    const ActivityAchievement* record = Player_MiniGame::m_pThis->GetActivityAchievement(m_activity, task.ID);
    // A task without a record counts as open.
    return record ? record->state : Task_Open;
}

// Tasks that can be claimed come first, claimed tasks last.
void MiniGameCommonTasksForm::_refresh(E_ACTIVITY_TYPEID activity) {
    // The event may concern another activity, or come while the window is not open.
    if (activity != m_activity || FrameManager::m_pThis->GetFrameIndex(this) < 0) return;
    std::vector<const Task*> rows;
    for (const Task& task : _tasks())
        if (_lists(task)) rows.push_back(&task);
    // Sorts by state, then by ID. A finished task counts as -1, so one with ID 7 stands before an
    // open one with ID 2.
    std::ranges::sort(rows, {}, [this](const Task* task) {
        const int state = _stateOf(*task);
        return std::pair(state == Task_Done ? -1 : state, task->ID);
    });
    // Order does not matter to this test, so a task that moves after a claim still leaves the same
    // list. It has to run before the rows are moved away.
    const bool isSameList = std::ranges::is_permutation(rows, m_rows.GetItems());  // not that of another tab
    m_rows.BindItemDatas(std::move(rows), isSameList);
}

void MiniGameCommonTasksForm::_fillTask(D_Canvas& row, const Task* task) {
    const ActivityAchievement* record = Player_MiniGame::m_pThis->GetActivityAchievement(m_activity, task->ID);
    const int state = _stateOf(*task);
    row.TextId("Label", task->Text, task->Data);
    FillRewardPlaces(*row.Get<D_Canvas>("CanvasItems"), task->rewards);
    row.Text("LabelNum", "(%d/%d)", record ? record->progress : 0, task->Accumulate);
    row.Visible(
        {{"ButtonGo", state == Task_Open}, {"ButtonGet", state == Task_Done}, {"ImageOK", state == Task_Claimed}});
    row.Click("ButtonGo", [this] {
        Close(false);
        NC::Notify(MiniGameTaskBegun, m_activity);
    });
    row.Click("ButtonGet", [this, task](D_Control* button) { _claim(button, *task); });
}

void MiniGameCommonTasksForm::_claim(D_Control* button, const Task& task) {
    // A touch soon after another is dropped. The first counts even if no request follows for lack
    // of room in the mail.
    if (_isButtonClicked(button, 1)) return;
    _setButtonClicked(button);
    if (HasMailRoom()) RequestMiniGameCommonTaskReward(m_activity, task.ID, u8(task.TaskType));
}
