#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Recruits heroes without end.
class HeroRecruitNew2Frame : public BaseFrame {
  public:
    static inline Single<HeroRecruitNew2Frame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("HeroRecruitNew2Frame::Show"); }
};
