/*
 * Narrows the task list to one type: _lists compares each task with m_type, so m_type has to be
 * set before _refresh builds the rows.
 */
#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonTasksForm.h"

// The tasks of a mini-game, each kind on a tab of its own.
class MiniGameCommonTabTasksFrame : public MiniGameCommonTasksForm {
  public:
    static inline Single<MiniGameCommonTabTasksFrame> m_pThis;
    MiniGameCommonTabTasksFrame() : MiniGameCommonTasksForm("MiniGameCommonTabTasksFrame.xml") {}
    using MiniGameCommonTasksForm::Show;
    // Group 0 has no effect here, as this class's _lists does not look at the group.
    void Show(E_ACTIVITY_TYPEID activity, bool animated) { Show(activity, 0, animated); }

  private:
    void _initUI() override;
    void _initData() override;
    bool _lists(const Task& task) const override { return task.TaskType == m_type; }
    void _refresh(E_ACTIVITY_TYPEID activity) override;
    void _refreshTabs();

    int m_type = 0;
};
