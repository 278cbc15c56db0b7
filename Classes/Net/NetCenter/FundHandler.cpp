/*
 * Sends the requests for the hero fund and the growth funds, and routes the former's answers to
 * Player_HeroFund, the latter's to Player_Fund.
 */
#include "Classes/Net/NetCenter/FundHandler.h"

#include "Classes/Logic/Payment/Player_Fund.h"
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/Net/Message.h"

// The number and size of MSG_REQUEST_FUNDGAIN: its claims field tells a claim from this question.
void RequestFundInfo() { sendQuestion<1992, 13>(); }
void RequestFundGain(int fund) { send(MSG_REQUEST_FUNDGAIN{.claims = true, .fund = u8(fund)}, answeredBy<1994>); }
void RequestFundStage(int fund, int stage) { sendOperation<4234>(45, fund, stage); }

RESP(1993, HeroFundInfo, Player_HeroFund);
RESP(1994, HeroFundUpdate, Player_HeroFund);
RESP(1995, HeroFundGIFTBuy, Player_HeroFund);
RESP(1997, FundRedTip, Player_HeroFund);
RESP_TO(4233, RespPlayerFundInfo, Player_Fund, Server_RespFundInfo);
RESP(4234, FundReward, Player_Fund);
RESP(4235, FundSync, Player_Fund);
