/*
 * Keeps two separate answers for the treasure screen, the state through LotteryPage and the texts
 * in a member of its own.
 */
#pragma once
#include "Classes/Net/NetCenter/TreasureHandler.h"
#include "Classes/UI/Event/Lottery/LotteryPage.h"
#include "Classes/UI/Event/Lottery/TreasureFrame.h"

class ActivityExTreasureSubFrame : public LotteryPage<MSG_RESP_AC_TAG_TREASURE_INFO, TreasureFrame> {
  public:
    static inline Single<ActivityExTreasureSubFrame> m_pThis;
    /* Points into the page, so a later text answer changes what the caller sees. */
    const MSG_RESP_AC_TAG_TREASURE_TEXT* GetTreasureText() const { return &m_text; }
    void Server_RespAcTreasureInfo(const MSG_RESP_AC_TAG_TREASURE_INFO* message);
    void Server_RespAcTreasureText(const MSG_RESP_AC_TAG_TREASURE_TEXT* message) { m_text = *message; }

  private:
    MSG_RESP_AC_TAG_TREASURE_TEXT m_text{};
};
