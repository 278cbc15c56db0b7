#pragma once
#include "Classes/UI/Guide/IGuideFrame.h"
#include "engine/Log.h"

// Guides a player to the first of the levels at the top.
class GuideFrameNewHeroTopLevel : public IGuideFrame {
  public:
    static inline Single<GuideFrameNewHeroTopLevel> m_pThis;
    void DoStep() { Unbuilt("GuideFrameNewHeroTopLevel::DoStep"); }
};
