/*
 * Sends the board game's requests and passes the answers to Player_Monopoly. Rolls, purchases and
 * exchanges are each one request with one answer. Duels take several: a changed team is sent, its
 * answer makes the client ask for the battle info again, and matching and beginning a duel are
 * separate requests.
 */
#include "Classes/Net/NetCenter/MonopolyHandler.h"

#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Net/Message.h"

void RequestAcMonopolyShakeDice(E_MonopolyRoll kind, u8 face) {
    send(MSG_REQUEST_ACMONOPOLYSHAKEDICE{.kind = u8(kind), .face = face});
}
void RequestAcMonopolyBuyDice(u16 count) { send(MSG_REQUEST_ACMONOPOLYBUYDICE{.count = count}); }
void RequestAcMonopolyExchange(u16 count, u8 goods) {
    send(MSG_REQUEST_ACMONOPOLYEXCHANGE{.count = count, .goods = goods});
}
void RequestAcMonopolyUpdateHero(MSG_REQUEST_MONOPOLY_UPDATE_HERO* request) { send(*request); }
void RequestAcMonopolyBattleInfo() { sendQuestion(Mine<6555, 16>{}); }
void RequestAcMonopolyMatch() { send(Mine<6557, 16>{}); }
void RequestAcMonopolyBattleBegin() { send(Mine<6559, 16>{}); }
void RequestAcMonopolyHolyGet(bool ten) { send(MSG_REQUEST_ACMONOPOLYHOLYGET{.ten = ten}); }

RESP(6544, AcMonopolyInfo, Player_Monopoly);
RESP(6546, AcMonopolyShakeDice, Player_Monopoly);
RESP(6548, AcMonopolyBuyDice, Player_Monopoly);
RESP(6550, AcMonopolyExchange, Player_Monopoly);
RESP(6556, AcMonopolyBattleInfo, Player_Monopoly);
RESP(6558, AcMonopolyMatch, Player_Monopoly);
RESP(6560, AcMonopolyBattleBegin, Player_Monopoly);
RESP(6561, AcMonopolyBattleResult, Player_Monopoly);
// The answer to a draw goes to a method whose name does not follow the handler's, so it is given
// in full.
RESP_TO(6563, RespAcMonopolyHolyGet, Player_Monopoly, Server_RespRefreshHolyLotteryInfo);

HANDLER(6554, RespAcMonopolyUpdateHero, MSG_RESP_MONOPOLY_UPDATE_HERO) {
    Player_Monopoly::m_pThis->Server_RespAcMonopolyUpdateHero(m);
    // Asked after each answer, whatever its result, and only once Player_Monopoly has seen it: the
    // answer holds nothing but a result, while the teams themselves come with 6556.
    RequestAcMonopolyBattleInfo();
}
