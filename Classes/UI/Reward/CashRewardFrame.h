#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Daily rewards.
class CashRewardFrame : public BaseFrame {
  public:
    static inline Single<CashRewardFrame> m_pThis;
    void adsSignReward() { Unbuilt("CashRewardFrame::adsSignReward"); }
};
