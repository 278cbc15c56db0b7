#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Promotes a hero of the alliance's city.
class CD_HeroPromotionFrame : public BaseFrame {
  public:
    static inline Single<CD_HeroPromotionFrame> m_pThis;
    using BaseFrame::Show;
    void Show(u16) { UnbuiltScreen("CD_HeroPromotionFrame::Show"); }
};
