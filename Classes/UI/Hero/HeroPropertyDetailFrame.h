#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "engine/Log.h"

class Hero;

// Where a hero's bonuses come from.
class HeroPropertyDetailFrame : public FormBase2 {
  public:
    static inline Single<HeroPropertyDetailFrame> m_pThis;
    using FormBase2::Show;
    void Show(Hero*, bool) { Unbuilt("HeroPropertyDetailFrame::Show"); }
};
