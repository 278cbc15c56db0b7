/*
 * Sends the tower defence's requests and passes its answers to Player_TowerDefence. Two answers
 * have empty handlers because their effect arrives in another record.
 */
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"

#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Net/Message.h"

void RequestNewTDInfo() { sendOperationQuestion<3940>(14); }
void RequestTDHeroActiveTalent(int hero, int talent) { sendOperation<3946>(16, hero, talent); }
void RequestTDHeroUpgrade(int hero) { sendOperation<3945>(17, hero); }
// Any of four records settles this request: the start of a battle, the changed heroes, the tower's
// state, or the journey's state, which EndlessJourneyHandler.cpp handles.
void RequestTDHeroFormation(MSG_REQUEST_GCS_LINE_UP& lineUp) { send(lineUp, answeredBy<3949, 3946, 3940, 3956>); }

RESP(3940, TDNewInfo, Player_TowerDefence);
RESP(3941, TDHeroInfo, Player_TowerDefence);
RESP(3943, BuyStrength, Player_TowerDefence);
HANDLER(3944, RespTDHeroActiveTalent) {}  // the changed hero comes in 3946
RESP(3945, TDHeroUpgrade, Player_TowerDefence);
RESP(3946, TDHeroRefresh, Player_TowerDefence);
HANDLER(3948, RespTDHeroFormation) {}  // the battle that begins is the answer
RESP(3949, TDHeroFormationAndBattle, Player_TowerDefence);
RESP(3950, TDAFKReward, Player_TowerDefence);
RESP(3951, TDBattleReport, Player_TowerDefence);
RESP(3953, TDDailyReward, Player_TowerDefence);
