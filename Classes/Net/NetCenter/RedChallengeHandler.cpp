/*
 * Sends the four requests of the red challenge and routes what comes back. Player_GameSystem takes
 * the state, the refresh and the battle's result, while the battle itself, 3636, goes to
 * Player_ModeBattles.
 */
#include "Classes/Net/NetCenter/RedChallengeHandler.h"

#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"

void RequestRedChallengeInfo() { sendQuestion(Mine<3630, 16>{}); }
void RequestRedChallengeRefresh(u8 operation) { send(MSG_REQUEST_REDCHALLENGEREFRESH{.operation = operation}); }
void RequestRedChallengeBattle() { send<3635, 8>(); }
void RequestRedChallengeBattleResult(u32 left, u32 full, bool isDead) {
    // This request alone is marked as unanswered, although 3638 has a receiver below.
    send(MSG_REQUEST_REDCHALLENGEBATTLERESULT{.left = left, .full = full, .isDead = isDead}, unanswered);
}

RESP(3631, RedChallengeInfo, Player_GameSystem);
RESP(3632, RedChallengeUpdate, Player_GameSystem);
RESP(3634, RedChallengeRefresh, Player_GameSystem);
RESP(3638, RedChallengeBattleResult, Player_GameSystem);
static const BattleAnswers s_redBattle({Pending_RedChallenge}, {3636});
RESP(3636, RedChallengeBattle, Player_ModeBattles);
