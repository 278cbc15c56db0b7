#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "engine/Log.h"

void Player_MiniGame::Server_RespMiniGameArmsRaceInfo(MSG_RESP_AC_ARMSRACE_INFO*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceInfo");
}
void Player_MiniGame::Server_RespMiniGameArmsRaceBegin(MSG_RESP_ARMSRACE_BEGIN*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceBegin");
}
void Player_MiniGame::Server_RespMiniGameArmsRaceEnd(MSG_RESP_ARMSRACE_END*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceEnd");
}
void Player_MiniGame::Server_RespMiniGameArmsRaceSweep(MSG_RESP_ARMSRACE_SWEEP*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceSweep");
}
void Player_MiniGame::Server_RespMiniGameArmsRaceUpgrade(MSG_RESP_ARMSRACE_UPGRADE*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceUpgrade");
}
void Player_MiniGame::Server_RespMiniGameArmsRaceOrder(MSG_RESP_ARMSRACE_ORDER*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceOrder");
}
void Player_MiniGame::Server_RespMiniGameArmsRaceTradeInfo(MSG_RESP_ARMSRACE_TRADEINFO*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceTradeInfo");
}
void Player_MiniGame::Server_RespMiniGameArmsRaceOrderExchange(MSG_RESP_ARMSRACE_ORDER_EXCHANGE*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceOrderExchange");
}
void Player_MiniGame::Server_RespMiniGameArmsRaceOrderReward(MSG_RESP_ARMSRACE_ORDER_REWARD*) {
    Unbuilt("Player_MiniGame::Server_RespMiniGameArmsRaceOrderReward");
}
