#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_ForgeTask;

// The tasks that bring materials for the great forge.
class ForgeTaskFrame : public FormBase2 {
  public:
    static inline Single<ForgeTaskFrame> m_pThis;
    ForgeTaskFrame() : FormBase2("ForgeTask.xml", Frame_Centred) { m_closesAnimated = false; }
    using FormBase2::Show;
    void Refresh();
    void Close(bool animated) override;

  private:
    struct Task {
        const T_ForgeTask* task;
        int progress;
        bool operator==(const Task&) const = default;
    };
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _update(float);
    void _fillTask(D_Canvas& row, const Task& task);
    void _go(int group);

    D_ListBox_Binder<Task> m_rows;
    bool m_leaves = false;  // the event closes, because the player goes to where a task is done
};
