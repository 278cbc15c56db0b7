#pragma once
#include "Classes/DBC/StaticDB_GVG.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct GVGGuildTask;

// The tasks of a war for players and alliances, with their rewards.
class GVGTaskFrame : public FormBase {
  public:
    static inline Single<GVGTaskFrame> m_pThis;
    GVGTaskFrame() : FormBase("GVGTaskNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void RefreshTask(bool hasOtherGroups);  // true: the list of groups begins at its top

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _changeTab(int tab);
    void _fillGroup(D_Canvas& cell, const T_GVG_TaskMake* group);
    void _fillTask(D_Canvas& cell, const T_GVG_Task* task);

    int m_tab = 1, m_group = -1;
    D_ListBox_Binder<const T_GVG_TaskMake*> m_groups;
    D_ListBox_Binder<const T_GVG_Task*> m_tasks;
};
