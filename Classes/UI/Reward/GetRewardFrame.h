#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
union MSG_RESP_ECTYPE_REWARD;

// Unwraps what the user was given.
class GetRewardFrame : public BaseFrame {
  public:
    static inline Single<GetRewardFrame> m_pThis;
    void GoShowEctypeReward(MSG_RESP_ECTYPE_REWARD*) { Unbuilt("GetRewardFrame::GoShowEctypeReward"); }
};
