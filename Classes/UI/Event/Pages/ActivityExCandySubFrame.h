#pragma once
#include "Classes/Net/NetCenter/CandyHandler.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"

// An event with two cans, and what the player gets back of what he has put into them. As soon as one can is full, both
// float.
class ActivityExCandySubFrame : public ActivityExInfoSubFrame<MSG_RESP_AC_TAG_CANDYCANS_INFO> {
  public:
    static inline Single<ActivityExCandySubFrame> m_pThis;
    ActivityExCandySubFrame() : ActivityExInfoSubFrame("ActivityExCandySubFrame.xml", Frame_Centred) {}
    void Server_RespCandyCansInfo(const MSG_RESP_AC_TAG_CANDYCANS_INFO* message) { _keep(m_info, *message); }

  private:
    void _initUI() override;
    void _draw() override;
    void _float(D_Control& can, bool floats);
};
