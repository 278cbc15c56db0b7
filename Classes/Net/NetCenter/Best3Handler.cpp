/*
 * Sends the requests for best-of-three duels and routes what comes back. Player_Best3 gets the
 * standings, line-ups, rankings and results, and also the answer to the battle request itself.
 * DungePlayer gets the opponent's teams and the soul arms and skin bonuses of both sides. A battle
 * is therefore put together from messages that reach two different objects.
 */
#include "Classes/Net/NetCenter/Best3Handler.h"

#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Net/Message.h"

void RequestBest3RemainTime() { send<2801, 16>(); }
void RequestBest3Info() { send(Mine<2803, 16>{}); }
void RequestBest3GetLineup() { send(Mine<2805, 16>{}); }
void RequestBest3SetLineup(const Best3Teams* teams) { send(MSG_REQUEST_BEST3SETLINEUP{.teams = *teams}); }
void RequestBest3OpponentLineup(i64 opponent) { send(MSG_REQUEST_BEST3OPPONENTLINEUP{.opponent = opponent}); }
void RequestBest3Refresh() { send<2811, 16>(); }
void RequestBest3Ranking(u32 page) { send(MSG_REQUEST_BEST3RANKING{.page = page}); }
void RequestBest3Battle(i64 opponent, const Best3Teams* teams) {
    send(MSG_REQUEST_BEST3BATTLE{.opponent = opponent, .teams = *teams});
}
void RequestBest3Reward() { send(Mine<2823, 20>{}); }

RESP(2802, Best3RemainTime, Player_Best3);
RESP(2804, Best3Info, Player_Best3);
RESP(2806, Best3GetLineup, Player_Best3);
RESP(2808, Best3SetLineup, Player_Best3);
RESP(2810, Best3OpponentLineup, Player_Best3);
RESP(2812, Best3Refresh, Player_Best3);
RESP(2814, Best3Ranking, Player_Best3);
RESP(2818, Best3BattleRound, Player_Best3);
RESP(2819, Best3BattleResult, Player_Best3);
RESP(2821, Best3WinRefresh, Player_Best3);
RESP(2824, Best3Reward, Player_Best3);
// Goes to Player_Best3, while the soul arms (2840) and skin bonuses (2850) that belong to it go to
// DungePlayer.
RESP(2827, Best3Battle, Player_Best3);
// Written out because record and method carry different names: the method's has no 3.
HANDLER(2828, RespBestSynNumber, MSG_RESP_BEST3_SYN_NUMBER) { my<Player_Best3>()->Server_RespBestSynNumber(m); }

RESP(2816, Best3BattleOpponent, DungePlayer);
RESP(2836, Best3BattleOpponentEx, DungePlayer);
RESP(2840, Best3BattleEx, DungePlayer);
RESP(2846, Best3BattleOpponentHeroAddAttr, DungePlayer);
RESP(2850, Best3BattleHeroAddAttr, DungePlayer);
