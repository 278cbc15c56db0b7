/*
 * Sends the requests of the ladder and of battles among friends, and routes the answers to
 * Player_Racing. The two requests that report a battle's result are sent as unanswered.
 */
#include "Classes/Net/NetCenter/RacingHandler.h"

#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Net/Message.h"

void RequestRacingInfo(int kind) { send(MSG_REQUEST_RACINGINFO{.kind = u8(kind)}); }
// Request 1754 is answered by 1756, not by the next id.
void RequestUpdateRacingHero(MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP& request) { send(request, answeredBy<1756>); }
void RequestRacingBattle(i64 opponent) { send(MSG_REQUEST_RACINGBATTLE{.opponent = opponent}); }
void RequestRacingBattleBegin() { send<1762, 8>(); }
void RequestRacingBattleEnd(u8 result) { send(MSG_REQUEST_RACINGBATTLEEND{.result = result}, unanswered); }
void RequestRacingFriendBattle(i64 user) { send(MSG_REQUEST_RACINGFRIENDBATTLE{.user = user}); }
void RequestRacingFriendResult(i64 user, u8 result) {
    send(MSG_REQUEST_RACINGFRIENDRESULT{.user = user, .result = result}, unanswered);
}

RESP(1715, RacinRank, Player_Racing);
RESP(1751, RacingInfo, Player_Racing);
RESP(1752, RacingInfoX, Player_Racing);
RESP(1753, RacinReward, Player_Racing);
RESP(1756, RacingHero, Player_Racing);
RESP(1759, AddRacingNum, Player_Racing);
RESP(1761, RacingBattle, Player_Racing);
// RESP_TO names the method itself, as it differs from the name of the answer.
RESP_TO(1767, RespArenFriendInfo, Player_Racing, Server_RespFriendRacingInfo);
RESP(1771, FrontRank, Player_Racing);
RESP(2050, FightInit, Player_Racing);
// Takes the message and does nothing with it.
HANDLER(2051, RespFightSection) {}
