#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "engine/Log.h"

// Recruits heroes for the alliance's city.
class CD_HeroRecruitFrame : public FormBase {
  public:
    static inline Single<CD_HeroRecruitFrame> m_pThis;
};
