#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Chooses the heroes of the profile.
class PlayerChooseHeroFrame : public BaseFrame {
  public:
    static inline Single<PlayerChooseHeroFrame> m_pThis;
};
