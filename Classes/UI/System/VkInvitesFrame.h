#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Friends to invite.
class VkInvitesFrame : public BaseFrame {
  public:
    static inline Single<VkInvitesFrame> m_pThis;
    void InitFriendData(const std::string&) { Unbuilt("VkInvitesFrame::InitFriendData"); }
    void DoExpand(bool) { Unbuilt("VkInvitesFrame::DoExpand"); }
};
