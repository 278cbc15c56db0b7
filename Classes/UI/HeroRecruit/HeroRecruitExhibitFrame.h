#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Shows summoned heroes.
class HeroRecruitExhibitFrame : public BaseFrame {
  public:
    static inline Single<HeroRecruitExhibitFrame> m_pThis;
    void UpdateResources(u16) { Unbuilt("HeroRecruitExhibitFrame::UpdateResources"); }
};
