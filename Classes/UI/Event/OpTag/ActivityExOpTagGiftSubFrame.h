/*
 * Keeps the server's record of one gift, which the data message replaces whole and the answer to a
 * claim can mark as claimed; drawing and claiming both read it.
 */
#pragma once
#include "Classes/UI/Event/OpTag/ActivityExOpTagBaseSubFrame.h"

// A gift for everybody.
class ActivityExOpTagGiftSubFrame : public ActivityExOpTagBaseSubFrame {
  public:
    static inline Single<ActivityExOpTagGiftSubFrame> m_pThis;
    ActivityExOpTagGiftSubFrame() : ActivityExOpTagBaseSubFrame("ActivityExOpTagGiftSubFrame.xml") {}
    void Server_RespOpTagGiftData(const MSG_RESP_OP_TAG_GIFTDATA* message) { m_gift = *message; }
    void Server_RespOpTagGiftGain(const MSG_RESP_OP_GIFT_GAIN* message);

  private:
    void _initUI() override;
    void _draw() override;
    void _claim();

    MSG_RESP_OP_TAG_GIFTDATA m_gift{};
};
