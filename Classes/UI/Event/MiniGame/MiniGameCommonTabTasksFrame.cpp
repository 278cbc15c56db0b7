#include "Classes/UI/Event/MiniGame/MiniGameCommonTabTasksFrame.h"

#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Common/Tabs.h"

constexpr const char* Tabs = "#CanvasTabs";  // each has the type of its tasks as its tag

void MiniGameCommonTabTasksFrame::_initUI() {
    _bindTabClick(Tabs, [this](D_Control* tab) {
        m_type = tab->getTag();
        _refresh(m_activity);
    });
}

// The list is filled once the server has told how far the player is.
void MiniGameCommonTabTasksFrame::_initData() {
    auto* tabs = Get<D_Canvas>(Tabs);
    D_Control* first = TabAt(tabs, 0);
    m_type = first->getTag();
    _doActionAsTabUI(tabs, first, true, {});
    _refreshTabs();
    RequestMiniGameCommonTaskInfo(m_activity);  // for the tabs: servers expect a second question here
}

void MiniGameCommonTabTasksFrame::_refresh(E_ACTIVITY_TYPEID activity) {
    MiniGameCommonTasksForm::_refresh(activity);
    if (activity == m_activity) _refreshTabs();
}

void MiniGameCommonTabTasksFrame::_refreshTabs() {
    std::map<int, int> names, done;  // by the type of the tasks
    for (const Task& task : _tasks()) {
        if (task.TaskTypeName > 0) names[task.TaskType] = task.TaskTypeName;
        done[task.TaskType] += _stateOf(task) == Task_Done;
    }
    for (D_Control* tab : Get<D_Canvas>(Tabs)->GetControls()) {
        const int type = tab->getTag();
        tab->setVisible(names.contains(type));
        auto* canvas = dynamic_cast<D_Canvas*>(tab);
        if (canvas && names.contains(type)) canvas->TextId("CanvasTabTitle.Label", names[type]);
        _refreshRedTip(tab, done[type] > 0);
    }
}
