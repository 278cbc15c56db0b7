/*
 * Declares the wheel's page on top of LotteryPage, with the hub left open.
 */
#pragma once
#include "Classes/Net/NetCenter/TruntableHandler.h"
#include "Classes/UI/Event/Lottery/LotteryPage.h"
#include "Classes/UI/Event/Lottery/TruntableFrame.h"

class ActivityExTruntableSubFrame : public LotteryPage<MSG_RESP_AC_TAG_TRUNTABLE_INFO, TruntableFrame> {
  public:
    static inline Single<ActivityExTruntableSubFrame> m_pThis;
    /* LotteryPage would otherwise close the hub right after showing the screen. */
    ActivityExTruntableSubFrame() { m_leavesHub = false; }
    void Server_RespAcTruntableInfo(const MSG_RESP_AC_TAG_TRUNTABLE_INFO* message);
    void Refresh(bool isLoaded) override;
};
