#pragma once
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
class D_ListBox;
enum E_MainTaskClaim : int;
struct ExtBattleTask;
struct T_MainTask;

// The tasks of the present chapter, and the reward for all of them.
class MainTaskFrame : public FormBase {
  public:
    static inline Single<MainTaskFrame> m_pThis;
    MainTaskFrame() : FormBase("MainTask.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Close(bool animated) override;
    void Refresh(int claimed);  // 0: nothing was claimed
    // What is to be done, and how far it is: in a canvas with a "TaskLabel" and a "TaskNumLabel".
    static void Describe(D_Canvas& canvas, const ExtBattleTask& task, const T_MainTask& info);

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    D_ListBox* _list();
    void _refreshTaskListBox();
    void _fillTask(D_Canvas& row, const ExtBattleTask& task);
    void _refreshChapterRewardCanvas();
    void _claim(E_MainTaskClaim kind, int id);

    // ---- a claimed task leaves the list
    void _itemAction(int task);
    void _hideAction();
    void _listAction();
    void _MoveListFinish();

    static constexpr int Idle = -1;
    int m_leaving = Idle;      // the row
    std::vector<int> m_shown;  // the tasks, row by row
};
