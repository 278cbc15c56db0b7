/*
 * Stores the egg state through LotteryPage and then has the egg screen redraw, in that order
 * because the screen reads what the page keeps.
 */
#pragma once
#include "Classes/Net/NetCenter/SmashEggHandler.h"
#include "Classes/UI/Event/Lottery/LotteryPage.h"
#include "Classes/UI/Event/Lottery/SmashEggFrame.h"

class ActivityExSmashEggSubFrame : public LotteryPage<MSG_RESP_AC_TAG_SMASHEGG_INFO, SmashEggFrame> {
  public:
    static inline Single<ActivityExSmashEggSubFrame> m_pThis;
    void Server_RespAcSmashEggInfo(const MSG_RESP_AC_TAG_SMASHEGG_INFO* message) {
        _take(*message);
        SmashEggFrame::m_pThis->Reflash();
    }
    void Refresh(bool isLoaded) override;
};
