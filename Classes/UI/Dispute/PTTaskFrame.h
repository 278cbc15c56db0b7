/*
 * Declares a form with a list of season tasks; _fill takes one cell and one record.
 */
#pragma once
#include "Classes/DBC/StaticDB_PTerritory.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The season's tasks in the territorial dispute.
class PTTaskFrame : public FormBase {
  public:
    static inline Single<PTTaskFrame> m_pThis;
    PTTaskFrame() : FormBase("PTTaskFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Refresh();
    bool KeyBackClick() override;

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& cell, const T_PTerritoryTask* task);
    // Holds pointers instead of copies, so the task records must outlive the list.
    D_ListBox_Binder<const T_PTerritoryTask*> m_tasks;
};
