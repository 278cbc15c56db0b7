#pragma once
#include "Classes/Net/NetCenter/ContinuousHandler.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Day after day: each further day on which the player buys diamonds brings the next group of rewards.
class ActivityExContinuousSubFrame : public ActivityExInfoSubFrame<MSG_RESP_AC_TAG_CONTINUOUSCHARGE_INFO> {
  public:
    static inline Single<ActivityExContinuousSubFrame> m_pThis;
    ActivityExContinuousSubFrame() : ActivityExInfoSubFrame("ActivityExContinuousSubFrame.xml", Frame_Centred) {}
    void Server_RespAcContinuousInfo(const MSG_RESP_AC_TAG_CONTINUOUSCHARGE_INFO* message) { _keep(m_info, *message); }
    void Server_RespAcContinuousGroupInfo(const MSG_RESP_AC_TAG_CONTINUOUSCHARGE_GROUPINFO* message);
    void Server_RespContinuousUpdate(const MSG_RESP_AC_CONTINUOUSCHARGE_UPDATE* message);

  private:
    void _initUI() override;
    void _draw() override;
    void _fill(D_Canvas& cell, int place);
    int _count() const { return std::min<int>(m_groups.count, int(m_groups.groups.size())); }
    int _today() const;  // the group that today's diamonds bring; beyond the last group: none

    MSG_RESP_AC_TAG_CONTINUOUSCHARGE_GROUPINFO m_groups{};
    D_ListBox_Binder<int> m_cells;  // places in the record
};
