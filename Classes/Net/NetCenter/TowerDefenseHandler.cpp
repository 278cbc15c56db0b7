/*
 * Sends the requests of the tower defence and the endless mode and routes the answers. The start
 * of a battle goes to Player_ModeBattles, while information, rewards, results and updates go to
 * Player_GameSystem.
 */
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"

#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"

// The requests made with sendOperation differ by the first argument, here 15; the two after it are
// passed on unchanged.
void RequestBuyStrength(int kind, int flag) { sendOperation<3943>(15, kind, flag); }
void RequestEndlessBuyMagic(int spell, int count) { sendOperation<3960>(39, spell, count); }
void RequestTDAFKReward(int kind, int flag) { sendOperation<3950>(18, kind, flag); }
void RequestTDDailyReward(int kind, int value) { sendOperation<3953>(20, kind, value); }
void RequestELTaskGetReward(int task, int way) {
    // Uses the guild war's task record, so a change to that layout affects this request too.
    send(MSG_REQUEST_GVGTASKGETREWARD{.task = u16(task), .way = u8(way)});
}
void RequestGCSBPInfo() { sendOperationQuestion<3954>(36); }
void RequestGCSELInfo() { sendQuestion(MSG_REQUEST_GCSELINFO{.always1 = 1}, answeredBy<3956>); }

void RequestTDInfo() { sendQuestion<3930, 16>(); }
void RequestTDCardReward(u8 stage, u8 isSecond) {
    send(MSG_REQUEST_TDCARDREWARD{.stage = stage, .isSecond = isSecond});
}
void RequestTDBattle(int level) { send(MSG_REQUEST_TDBATTLE{.level = level}); }
void RequestTDBattleResult(bool isWon, u8 wave, u32 milliseconds) {
    send(MSG_REQUEST_TDBATTLERESULT{.isWon = isWon, .wave = wave, .milliseconds = milliseconds}, answeredBy<3936>);
}

// Ties answer 3935 to Pending_TowerDefence, next to the handler that receives it.
static const BattleAnswers s_defenceBattle({Pending_TowerDefence}, {3935});
RESP(3935, TDBattle, Player_ModeBattles);
RESP(3931, TDInfo, Player_GameSystem);
RESP(3933, TDCardReward, Player_GameSystem);
RESP(3936, TDBattleResult, Player_GameSystem);
RESP(3938, TDUpdate, Player_GameSystem);
