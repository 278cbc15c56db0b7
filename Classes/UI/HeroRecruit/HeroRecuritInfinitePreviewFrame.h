#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_HeroInfo;

// Whom the pools of the infinite recruitment can bring, a tab for each.
class HeroRecuritInfinitePreviewFrame : public FormBase2 {
  public:
    static inline Single<HeroRecuritInfinitePreviewFrame> m_pThis;
    HeroRecuritInfinitePreviewFrame() : FormBase2("HeroRecuritInfinitePreviewFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _fillHero(D_Canvas& cell, const T_HeroInfo* hero);
    void _onClickPage(D_Control* tab);
    D_ListBox_Binder<const T_HeroInfo*> m_heroes;
};
