#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

union MSG_RESP_UPGRADEHEROSTAR;

// Promotes a hero.
class HeroPromotionFrame : public BaseFrame {
  public:
    static inline Single<HeroPromotionFrame> m_pThis;
    void RespUpgradeHeroStar(MSG_RESP_UPGRADEHEROSTAR*) { Unbuilt("HeroPromotionFrame::RespUpgradeHeroStar"); }
};
