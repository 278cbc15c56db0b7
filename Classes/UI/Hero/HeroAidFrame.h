#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "engine/Log.h"

class Hero;

// The heroes that stand by another one.
class HeroAidFrame : public FormBase2 {
  public:
    static inline Single<HeroAidFrame> m_pThis;
    using FormBase2::Show;
    void Show(Hero*, bool) { Unbuilt("HeroAidFrame::Show"); }
};
