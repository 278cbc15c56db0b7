#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The heroes' soul arms.
class HeroSoulArmsFrame : public BaseFrame {
  public:
    static inline Single<HeroSoulArmsFrame> m_pThis;
    void ShowResOnly(bool) { Unbuilt("HeroSoulArmsFrame::ShowResOnly"); }
};
