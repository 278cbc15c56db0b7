#include "Classes/Net/NetCenter/CampBossHandler.h"

#include "Classes/Logic/GameState.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Camp.h"
#include "Classes/Net/Message.h"
#include "localdata/UserLocalData.h"

void RequestCampBossSeasonInfo() { send<1863, 16>(); }
void RequestCampBossBattle() { send<1870, 8>(); }
void RequestAttackCampBossHp(i64 damage, int boss) { send<1872, 28>(put<16, i64>(damage), put<24, u32>(u16(boss))); }

void RequestEnterConsortiaBoss() {
    send<4207, 76>(put<8, u32>(State_AllianceBoss),
                   list<12, u32, 15>(UserLocalData::s_pInstance->GetHeroIds(ULD_BOSS_HERO)));
    send<2319, 16>();
}
void RequestAttackConsortiaBossHp(i64 damage) { send<2321, 24>(put<16, i64>(damage)); }

RESP(1864, CampBossSeasonInfo, Player_Camp);
RESP(1871, CampBossBattle, Player);
