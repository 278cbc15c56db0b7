#include "Classes/UI/Task/TaskCollectionFrame.h"

#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/TaskHandler.h"
#include "Classes/UI/Common/UnbuiltScreen.h"
#include "Classes/UI/Task/MainTaskFrame.h"

// Until the collection is built, the chapter's own window stands for its page.
void TaskCollectionFrame::RefreshCollection(int tab) {
    constexpr int MainTasks = 3;
    if (tab == MainTasks) return MainTaskFrame::m_pThis->Show(true);
    UnbuiltScreen("TaskCollectionFrame::RefreshCollection");
}

// Of the main tasks so far.
bool TaskCollectionFrame::GetUnclaimedTaskCompleted() {
    return std::ranges::any_of(my<Player_MainTask>()->GetMainTasks(),
                               [](const ExtBattleTask& task) { return task.done && !task.taken; });
}
