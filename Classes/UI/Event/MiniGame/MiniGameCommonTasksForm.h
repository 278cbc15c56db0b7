/*
 * Declares a task window that subclasses can narrow through _lists. An override of _refresh has to
 * call the base, which builds the rows.
 */
#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The tasks of a mini-game. MiniGameTaskBegun tells the game's screen that the player goes to a task.
class MiniGameCommonTasksForm : public FormBase2 {
  public:
    static inline Single<MiniGameCommonTasksForm> m_pThis;
    explicit MiniGameCommonTasksForm(std::string layout = "MiniGameCommonTasksForm.xml")
        : FormBase2(std::move(layout), Frame_Centred) {}
    using FormBase2::Show;
    void Show(E_ACTIVITY_TYPEID activity, int group, bool animated);  // group 0: all tasks

  protected:
    using Task = T_MiniGame_CommonFunctionsData;
    void _beginUI() override;
    void _beginData() override;
    // Group 2 lists only tasks whose Group is 2; 0 or less lets every task through.
    virtual bool _lists(const Task& task) const { return m_group <= 0 || task.Group == m_group; }
    virtual void _refresh(E_ACTIVITY_TYPEID activity);
    // Refers to the static table itself, and the rows keep pointers into it.
    const std::vector<Task>& _tasks() const;
    int _stateOf(const Task& task) const;

    E_ACTIVITY_TYPEID m_activity{};

  private:
    void _fillTask(D_Canvas& row, const Task* task);
    void _claim(D_Control* button, const Task& task);

    int m_group = 0;
    D_ListBox_Binder<const Task*> m_rows;
};
