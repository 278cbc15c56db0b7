#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The rules of hero card poker, a page at a time.
class HeroCardGuideFrame : public FormBase2 {
  public:
    static inline Single<HeroCardGuideFrame> m_pThis;
    HeroCardGuideFrame() : FormBase2("HeroCardGuideFrame.xml", Frame_Centred) { m_closesAnimated = false; }

  private:
    void _initUI() override;
    void _initData() override;
    void _setIndex(int page);  // from 1

    int m_page = 1;
};
