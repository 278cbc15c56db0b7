#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Summons heroes.
class HeroRecruitFrame : public BaseFrame {
  public:
    static inline Single<HeroRecruitFrame> m_pThis;
    void ResetForLogin() { Unbuilt("HeroRecruitFrame::ResetForLogin"); }
    void InitFirstData() { Unbuilt("HeroRecruitFrame::InitFirstData"); }
    void UpdateRecruitHonorValue() { Unbuilt("HeroRecruitFrame::UpdateRecruitHonorValue"); }
    void UpdateResources(u16) { Unbuilt("HeroRecruitFrame::UpdateResources"); }
};
