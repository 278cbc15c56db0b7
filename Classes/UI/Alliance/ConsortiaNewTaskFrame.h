#pragma once
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_ConsortiaTaskInfo;

// The alliance's tasks: members hand in items, by hand or automatically, and open boxes as the whole alliance advances.
class ConsortiaNewTaskFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewTaskFrame> m_pThis;
    ConsortiaNewTaskFrame() : FormBase2("ConsortiaNewTaskFrame.xml", Frame_Centred) {}
    void Close(bool animated) override;
    void Refresh();
    void OnTaskAnswered(bool done);

  private:
    using Task = const T_ConsortiaTaskInfo*;
    void _initUI() override;
    void _initData() override;
    void _refreshProgress();
    void _refreshButtonRefresh();
    void _refreshButtonAuto();
    void _fill(D_Canvas& cell, Task task);
    void _onClickButtonBox(u16 box);
    void _buyNewTasks();
    bool _checkValidTime();
    bool _mayDoTask();  // false: tells the player why not

    // ---- handing in
    static bool _hasItems(Task task);  // true if the player has the items that the task asks for
    void _requestDonate(Task task);
    void _hand(Task task, int value);
    void _choose(Task task, ItemCells candidates);

    // ---- the automatic mode
    void _startAuto();
    void _autoRequestTaskReward();
    void _showAutoReward();

    D_ListBox_Binder<Task> m_tasks;
    i64 m_lastTask = 0, m_lastBox = 0;  // server time of the last requests
    struct Auto {
        bool runs = false;
        int count = 0;
        Task handedIn = nullptr;                 // the task whose items were handed in, until the server answers
        std::map<u16, i32> spent;                // items
        std::map<std::pair<u16, u16>, i32> won;  // by kind and id
    } m_auto;
};
