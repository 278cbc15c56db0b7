#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Invites friends.
class VkInvitesFrame : public BaseFrame {
  public:
    static inline Single<VkInvitesFrame> m_pThis;
    void DoExpand(bool) { Unbuilt("VkInvitesFrame::DoExpand"); }
};
