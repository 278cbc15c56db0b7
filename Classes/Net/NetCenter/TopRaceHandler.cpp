/*
 * Sends the requests of the race and routes the answers to Player_TopRace; the battle's answer
 * 3912 is also tied to Pending_TopRace.
 */
#include "Classes/Net/NetCenter/TopRaceHandler.h"

#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"

void RequestBattlePass(bool revived, int next) { send(MSG_REQUEST_BATTLEPASS{.revived = revived, .next = u8(next)}); }
// The answer's number, 3924, is below the request's 3925, so it is named explicitly.
void RequestGetTopTaskReward(int task) { send(MSG_REQUEST_GETTOPTASKREWARD{.task = task}, answeredBy<3924>); }
void RequestTopRaceNumBuy(int count) { send(MSG_REQUEST_TOPRACENUMBUY{.count = u8(count)}, answeredBy<3922>); }

RESP(3901, BattlePassInfo, Player_TopRace);
static const BattleAnswers s_raceBattle({Pending_TopRace}, {3912});
RESP(3912, BattlePass, Player_TopRace);
RESP(3924, UpdateTopTask, Player_TopRace);
RESP(3922, TopRaceNumber, Player_TopRace);
