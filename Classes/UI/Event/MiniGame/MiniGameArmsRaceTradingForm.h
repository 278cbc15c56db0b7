#pragma once
#include "Classes/Net/NetCenter/MiniGameRecords.h"
#include "Classes/UI/Common/FormBase2.h"
#include "engine/Log.h"

// The market on which players swap the arms race's chips.
class MiniGameArmsRaceTradingForm : public FormBase2 {
  public:
    static inline Single<MiniGameArmsRaceTradingForm> m_pThis;
    void Server_RespMiniGameArmsRaceOrder(const MSG_RESP_ARMSRACE_ORDER&) {
        Unbuilt("MiniGameArmsRaceTradingForm::Server_RespMiniGameArmsRaceOrder");
    }
    void Server_RespMiniGameArmsRaceTradeInfo(const std::vector<ArmsRaceTradeInfo>&) {
        Unbuilt("MiniGameArmsRaceTradingForm::Server_RespMiniGameArmsRaceTradeInfo");
    }
    void Server_RespMiniGameArmsRaceTradeInfo(const ArmsRaceTradeInfo&) {
        Unbuilt("MiniGameArmsRaceTradingForm::Server_RespMiniGameArmsRaceTradeInfo");
    }
};
