#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Task/MainTaskList.h"

// The tasks of the present chapter, and the reward for the whole chapter.
class MainTaskFrame : public FormBase {
  public:
    static inline Single<MainTaskFrame> m_pThis;
    MainTaskFrame() : FormBase("MainTask.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Close(bool animated) override;
    void Refresh(int claimed);  // 0: nothing was claimed
    static void Describe(D_Canvas& canvas, const ExtBattleTask& task, const T_MainTask& info) {
        MainTaskList::Describe(canvas, task, info);
    }

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    MainTaskList m_tasks{this, "MainCanvs.TaskCanvas.TaskListBox", "MainCanvs.ChapterRewardCanvas", 1};
};
