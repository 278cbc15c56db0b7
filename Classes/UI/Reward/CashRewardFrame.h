#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Daily rewards.
class CashRewardFrame : public BaseFrame {
  public:
    static inline Single<CashRewardFrame> m_pThis;
    void adsSignReward() { Unbuilt("CashRewardFrame::adsSignReward"); }
    void Update(float) { Unbuilt("CashRewardFrame::Update"); }
    void Clear() { Unbuilt("CashRewardFrame::Clear"); }
    void ReflashReputation() { Unbuilt("CashRewardFrame::ReflashReputation"); }
    void Server_RespFunctionState(const char*) { Unbuilt("CashRewardFrame::Server_RespFunctionState"); }
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("CashRewardFrame::Show"); }
};
