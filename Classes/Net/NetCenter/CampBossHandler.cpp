/*
 * Sends the requests about the camp bosses and the Alliance Boss and routes the answers by message
 * id. What opens a battle, 1871 and 2320, goes to Player_ModeBattles, and the rest goes to
 * Player_Camp. Damage is reported without waiting for an answer.
 */
#include "Classes/Net/NetCenter/CampBossHandler.h"

#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "localdata/UserLocalData.h"

void RequestCampBossSeasonInfo() { sendQuestion<1863, 16>(); }
void RequestCampBossRankReward() { send<1865, 16>(); }
void RequestCampBossBuyInfo(int buff, E_CampBossTrade trade) {
    send(MSG_REQUEST_CAMPBOSSBUYINFO{.buff = buff, .trade = trade});
}
void RequestCampBossBattle() { send<1870, 8>(); }
void RequestAttackCampBossHp(i64 damage, int boss) {
    send(MSG_REQUEST_ATTACKCAMPBOSSHP{.damage = damage, .boss = u16(boss)}, unanswered);
}

void RequestEnterConsortiaBoss() {
    // The line-up of heroes that are free for the boss goes out first, ahead of the request to
    // enter.
    RequestProtectorLineup(State_AllianceBoss, UserLocalData::s_pInstance->GetFreeHeroIds(ULD_BOSS_HERO), 15);
    send<2319, 16>();
}
void RequestAttackConsortiaBossHp(i64 damage) { send(MSG_REQUEST_ATTACKCONSORTIABOSSHP{.damage = damage}, unanswered); }

RESP(1864, CampBossSeasonInfo, Player_Camp);
RESP(1866, CampBossRankReward, Player_Camp);
RESP(1868, CampBossBuyInfo, Player_Camp);
RESP(1869, CampBossSynInfo, Player_Camp);
// Ties the pending camp battle to message 1871, the same id that the handler below serves.
static const BattleAnswers s_campBossBattle({Pending_CampBoss}, {1871});
RESP(1871, CampBossBattle, Player_ModeBattles);
RESP(1874, CampBossBattleResult, Player_Camp);
static const BattleAnswers s_allianceBossBattle({Pending_AllianceBoss}, {2320});
RESP(2320, EnterConsortiaBoss, Player_ModeBattles);
