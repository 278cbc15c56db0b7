#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Recruits heroes.
class HeroRecruitNewFrame : public BaseFrame {
  public:
    static inline Single<HeroRecruitNewFrame> m_pThis;
    void CreateHeroByCredit(int) { Unbuilt("HeroRecruitNewFrame::CreateHeroByCredit"); }
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("HeroRecruitNewFrame::Show"); }
};
