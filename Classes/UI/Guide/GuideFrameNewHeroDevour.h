#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"
#include "engine/Log.h"

// Guides a player to his first hero who learns a skill from another one.
class GuideFrameNewHeroDevour : public IGuideFrame {
  public:
    static inline Single<GuideFrameNewHeroDevour> m_pThis;
    void DoHeroSkillHeroUpStep() { Unbuilt("GuideFrameNewHeroDevour::DoHeroSkillHeroUpStep"); }  // points at the page's next control
};
