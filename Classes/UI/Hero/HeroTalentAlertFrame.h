#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

union MSG_RESP_REFRESHHEROTALENT2_SKIP;

// Draws talents for a hero until a wanted one comes.
class HeroTalentAlertFrame {
  public:
    static inline Single<HeroTalentAlertFrame> m_pThis;
    void Server_RespFreshTalentSkip(MSG_RESP_REFRESHHEROTALENT2_SKIP*) {
        Unbuilt("HeroTalentAlertFrame::Server_RespFreshTalentSkip");
    }
};
