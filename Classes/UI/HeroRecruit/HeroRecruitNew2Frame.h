#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Recruits heroes without end.
class HeroRecruitNew2Frame : public BaseFrame {
  public:
    static inline Single<HeroRecruitNew2Frame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { Unbuilt("HeroRecruitNew2Frame::Show"); }
};
