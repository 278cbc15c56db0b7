#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Promotes a hero of the alliance's city.
class CD_HeroPromotionFrame : public BaseFrame {
  public:
    static inline Single<CD_HeroPromotionFrame> m_pThis;
    using BaseFrame::Show;
    void Show(u16) { Unbuilt("CD_HeroPromotionFrame::Show"); }
};
