#include "Classes/Net/NetCenter/MonopolyHandler.h"

#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Net/Message.h"

void RequestAcMonopolyShakeDice(E_MonopolyRoll kind, u8 face) {
    send<6545, 18>(me(), put<16, u8>(kind), put<17, u8>(face));
}
void RequestAcMonopolyBuyDice(u16 count) { send<6547, 24>(me(), put<16, u16>(count)); }
void RequestAcMonopolyExchange(u16 count, u8 goods) { send<6549, 23>(me(), put<20, u16>(count), put<22, u8>(goods)); }
void RequestAcMonopolyUpdateHero(MSG_REQUEST_MONOPOLY_UPDATE_HERO* request) { send<6553>(*request); }
void RequestAcMonopolyBattleInfo() { sendQuestion<6555, 16>(me()); }
void RequestAcMonopolyMatch() { send<6557, 16>(me()); }
void RequestAcMonopolyBattleBegin() { send<6559, 16>(me()); }
void RequestAcMonopolyHolyGet(bool ten) { send<6562, 17>(me(), put<16, u8>(ten)); }

RESP(6544, AcMonopolyInfo, Player_Monopoly);
RESP(6546, AcMonopolyShakeDice, Player_Monopoly);
RESP(6548, AcMonopolyBuyDice, Player_Monopoly);
RESP(6550, AcMonopolyExchange, Player_Monopoly);
RESP(6556, AcMonopolyBattleInfo, Player_Monopoly);
RESP(6558, AcMonopolyMatch, Player_Monopoly);
RESP(6560, AcMonopolyBattleBegin, Player_Monopoly);
RESP(6561, AcMonopolyBattleResult, Player_Monopoly);
RESP_TO(6563, RespAcMonopolyHolyGet, Player_Monopoly, Server_RespRefreshHolyLotteryInfo);

HANDLER(6554, RespAcMonopolyUpdateHero, MSG_RESP_MONOPOLY_UPDATE_HERO) {
    Player_Monopoly::m_pThis->Server_RespAcMonopolyUpdateHero(m);
    RequestAcMonopolyBattleInfo();
}
