/*
 * Turns calls from the mini-games into request records and passes the server's messages to
 * Player_MiniGame, which receives those of every game here. The first group serves all games and
 * tells them apart by the activity number; the arms race, the carnival and the bat game have
 * messages of their own. Nothing is stored here: a request returns without a result, and its
 * outcome arrives later through one of the RESP lines.
 */
#include "Classes/Net/NetCenter/MiniGameHandler.h"

#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/Message.h"

// ---- what all have in common

void RequestMiniGameCommonGiftBuy(int activity, u8 gift) {
    // The record has one byte for the activity, so the number is cut to its low 8 bits, as in the
    // other common requests.
    send(MSG_REQUEST_MINIGAMECOMMONGIFTBUY{.activity = u8(activity), .gift = gift});
}
void RequestMiniGameCommonBPVipBuy(int activity) { send(MSG_REQUEST_MINIGAMECOMMONBPVIPBUY{.activity = u8(activity)}); }
void RequestMiniGameCommonBPReward(int activity) { send(MSG_REQUEST_MINIGAMECOMMONBPREWARD{.activity = u8(activity)}); }
void RequestMiniGameCommonTaskReward(int activity, u8 task, u8 type) {
    send(MSG_REQUEST_MINIGAMECOMMONTASKREWARD{.activity = u8(activity), .task = task, .type = type});
}
void RequestMiniGameCommonTaskInfo(int activity) {
    sendQuestion(MSG_REQUEST_MINIGAMECOMMONTASKINFO{.activity = u8(activity)});
}

RESP(6583, MiniGameCommonGiftBuy, Player_MiniGame);
RESP(6585, MiniGameCommonBPVipBuy, Player_MiniGame);
RESP(6587, MiniGameCommonBPReward, Player_MiniGame);
RESP(6589, MiniGameCommonTaskReward, Player_MiniGame);
RESP(6591, MiniGameCommonTaskInfo, Player_MiniGame);
// RESP_TO names the receiving method in full, since it ends in UpdateRes and the handler in
// UpdateDes.
RESP_TO(6616, RespMiniGameCommonUpdateDes, Player_MiniGame, Server_RespMiniGameCommonUpdateRes);

// ---- the arms race

void RequestMiniGameArmsRaceBegin(bool isProtected, u8 race) {
    send(MSG_REQUEST_MINIGAMEARMSRACEBEGIN{.isProtected = isProtected, .race = race});
}
void RequestMiniGameArmsRaceEnd(u16 hits, u16 errors, u16 bonusHits, bool isProtected, bool isChanged, u8 chip) {
    send(MSG_REQUEST_MINIGAMEARMSRACEEND{.hits = hits,
                                         .errors = errors,
                                         .bonusHits = bonusHits,
                                         .isProtected = isProtected,
                                         .isChanged = isChanged,
                                         .chip = chip});
}
void RequestMiniGameArmsRaceSweep() { send(Mine<6592, 60>{}); }
// Shares answer 6593 with the ordinary sweep, so one method of Player_MiniGame receives the
// results of both and the record does not tell which was asked.
void RequestMiniGameArmsRaceLastSweep() { send(Mine<6621, 56>{}, answeredBy<6593>); }
void RequestMiniGameArmsRaceUpgrade(u8 chip) { send(MSG_REQUEST_MINIGAMEARMSRACEUPGRADE{.chip = chip}); }
void RequestMiniGameArmsRaceOrder(i64 order, E_ArmsRaceOrder operation, u8 offered, u8 wanted, u32 amount) {
    // One record serves to list, publish and withdraw orders; `operation` tells which, and the
    // other fields are sent along in each case.
    send(MSG_REQUEST_MINIGAMEARMSRACEORDER{
        .order = order, .operation = operation, .offered = offered, .wanted = wanted, .amount = amount});
}
void RequestMiniGameArmsRaceTradeInfo(u8 refresh) { send(MSG_REQUEST_MINIGAMEARMSRACETRADEINFO{.refresh = refresh}); }
void RequestMiniGameArmsRaceOrderExchange(i64 user, i64 order, u32 amount) {
    send(MSG_REQUEST_MINIGAMEARMSRACEORDEREXCHANGE{.user = user, .order = order, .amount = amount});
}
void RequestMiniGameArmsRaceOrderReward() { send(Mine<6614, 16>{}); }

RESP(6577, MiniGameArmsRaceInfo, Player_MiniGame);
RESP(6579, MiniGameArmsRaceBegin, Player_MiniGame);
RESP(6581, MiniGameArmsRaceEnd, Player_MiniGame);
RESP(6593, MiniGameArmsRaceSweep, Player_MiniGame);
RESP(6595, MiniGameArmsRaceUpgrade, Player_MiniGame);
RESP(6597, MiniGameArmsRaceOrder, Player_MiniGame);
RESP(6611, MiniGameArmsRaceTradeInfo, Player_MiniGame);
RESP(6613, MiniGameArmsRaceOrderExchange, Player_MiniGame);
RESP(6615, MiniGameArmsRaceOrderReward, Player_MiniGame);

// ---- the carnival

void RequestMiniGameCarnivalOperate(MSG_REQUEST_CARNIVAL_GAME_OPERATE& request) { send(request, freely<6617>); }

// An operation of the carnival names this message as its answer, too, so the result of a move
// arrives as the whole state of the game.
RESP(6617, MiniGameCarnivalInfo, Player_MiniGame);

// ---- the bat game

void RequestMiniGameBatOperate(E_BatOperation operation, int value) {
    constexpr u32 BatGame = 58;
    // The record's `operation` is the constant, and the caller's operation goes into `deed`: a
    // sweep of 3 plays is sent as operation 58, deed 8, value 3. The answer is named because its
    // id, 6642, is far from the request's 1072.
    send(MSG_REQUEST_MINIGAMEBATOPERATE{.operation = BatGame, .deed = operation, .value = value}, answeredBy<6642>);
}

RESP(6640, MiniGameBatInfo, Player_MiniGame);
RESP(6641, MiniGameBatCards, Player_MiniGame);
RESP(6642, MiniGameBatOperate, Player_MiniGame);
