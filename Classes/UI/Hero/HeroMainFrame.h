#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class Hero;
class D_Control;
struct T_HeroInfo;

// All about one hero.
class HeroMainFrame : public BaseFrame {
  public:
    static inline Single<HeroMainFrame> m_pThis;
    using Browser = std::function<const T_HeroInfo*(D_Control* button, const T_HeroInfo* shown)>;
    void ShowFromManualHero(const T_HeroInfo*, const Browser&) { Unbuilt("HeroMainFrame::ShowFromManualHero"); }
    void Show(Hero*, int, int) { Unbuilt("HeroMainFrame::Show"); }
};
