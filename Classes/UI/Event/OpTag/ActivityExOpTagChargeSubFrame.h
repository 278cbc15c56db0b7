/*
 * Keeps the server's record of the packs, which the page reads by place, below _count().
 */
#pragma once
#include "Classes/UI/Event/OpTag/ActivityExOpTagBaseSubFrame.h"

// Packs for diamonds, each sold once.
class ActivityExOpTagChargeSubFrame : public ActivityExOpTagBaseSubFrame {
  public:
    static inline Single<ActivityExOpTagChargeSubFrame> m_pThis;
    ActivityExOpTagChargeSubFrame() : ActivityExOpTagBaseSubFrame("ActivityExOpTagChargeSubFrame.xml") {}
    void Server_RespOpTagCharegeData(const MSG_RESP_OP_TAG_CHARGEDATA* message) { m_packs = *message; }
    void Server_RespOpTagCharegeUpdate(const MSG_RESP_OP_TAG_CHARGE_UPDATE* message);

  private:
    void _initUI() override;
    void _draw() override;
    // The server's count is capped by the array's size: a count of 9 with room for 4 gives 4, so
    // places below it can be indexed.
    int _count() const { return std::min<int>(m_packs.count, int(m_packs.packs.size())); }
    void _showRewards(int pack);
    void _buy(int pack);

    MSG_RESP_OP_TAG_CHARGEDATA m_packs{};
};
