#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The heroes whom the pools of the infinite recruitment can bring, a tab for each pool.
class HeroRecuritInfinitePreviewFrame : public FormBase2 {
  public:
    static inline Single<HeroRecuritInfinitePreviewFrame> m_pThis;
    HeroRecuritInfinitePreviewFrame() : FormBase2("HeroRecuritInfinitePreviewFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _onClickPage(D_Control* tab);
    D_ListBox_Binder<T_ItemCustomData> m_content;
};
