#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"

// The first battle that costs the user something.
class GuideFrameBattle : public IGuideFrame {
  public:
    static inline Single<GuideFrameBattle> m_pThis;
};
