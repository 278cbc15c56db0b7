#pragma once
#include "Classes/DBC/StaticDB_Cornucopia.h"
#include "Classes/Net/NetCenter/CornucopiaHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The tasks that fill a box of the horn of plenty, and the ways to them.
class CornucopiaTaskFrame : public FormBase2 {
  public:
    static inline Single<CornucopiaTaskFrame> m_pThis;
    CornucopiaTaskFrame() : FormBase2("CornucopiaTaskFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(const CornucopiaBox* box);

  private:
    void _initUI() override;
    void _initData() override;
    void _fillTask(D_Canvas& row, const T_CornucopiaTask* task);
    void _go(int task);

    const CornucopiaBox* m_box = nullptr;
    D_ListBox_Binder<const T_CornucopiaTask*> m_tasks;
};
