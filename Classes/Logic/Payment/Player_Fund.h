#pragma once
#include "Classes/Logic/Player/My.h"

struct Fund;
union MSG_RESP_FUND_INFO;
union MSG_RESP_FUND_REWARD;
union MSG_RESP_FUND_SYNC;

// The growth funds: see StaticDB_Fund.h.
class Player_Fund {
  public:
    std::optional<Fund> GetSingleFundData(int id);
    std::vector<int> GetFundTopList();  // funds that still have something to give
    bool HasFund(int id);               // true if the fund is among them
    bool IsShowFundType();
    bool IsShowFundRed();  // a reward can be taken
    void ClearFunds();

    void Server_RespFundInfo(const MSG_RESP_FUND_INFO* message);
    void Server_RespFundSync(const MSG_RESP_FUND_SYNC* message);
    void Server_RespFundReward(const MSG_RESP_FUND_REWARD* message);
};
