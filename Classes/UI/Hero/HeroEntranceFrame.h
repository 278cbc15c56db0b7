#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The hall of heroes.
class HeroEntranceFrame : public BaseFrame {
  public:
    static inline Single<HeroEntranceFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, int) { Unbuilt("HeroEntranceFrame::Show"); }
};
