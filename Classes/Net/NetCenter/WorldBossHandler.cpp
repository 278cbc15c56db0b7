#include "Classes/Net/NetCenter/WorldBossHandler.h"

#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Net/Message.h"
#include "localdata/UserLocalData.h"

void RequestWorldBossInfo(u8 first, u8 summons) { send<3300, 18>(put<16, u8>(first), put<17, u8>(summons)); }
void RequestChallengeTrick() { send<3304, 8>(); }
void RequestGetTrickEvent() { send<3306, 8>(); }
void RequestDealTrickEvent(u8 kind, u32 first, u32 second) {
    send<3308, 17>(put<8, u32>(first), put<12, u32>(second), put<16, u8>(kind));
}
void RequestDonateres(u8 resource, u32 amount) { send<3310, 13>(put<8, u32>(amount), put<12, u8>(resource)); }
void RequestWorldBossRank(int page, int kind) { sendQuestion<3318, 24>(me(), put<16, i32>(kind), put<20, i32>(page)); }
void RequestWorldGainReward(int activity) { send<3320, 24>(me(), put<16, i32>(activity)); }

void RequestWorldBossBuildingPosInfo(u8 batch, u8 batches, const std::vector<WBBuildingPosInfo>& places) {
    send<3312, 820>(me(), put<16, u8>(batch), put<17, u8>(batches),
                    list<20, WBBuildingPosInfo, 200>(places).counted<18, u16>(), unanswered);
}
void RequestWorldBossBuildingBindHero(const std::vector<WBBuildingBindHero>& bindings) {
    send<3313, 650>(list<10, WBBuildingBindHero, 80>(bindings).counted<8, u8>(), unanswered);
}

void RequestWorldBossLegionStart(int kind) {
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_WORLD_BOSS_HERO);
    send<4207, 76>(put<8, u32>(State_WorldBossLegion),
                   list<12, u32, 15>(UserLocalData::s_pInstance->GetFreeHeroIds(ULD_WORLD_BOSS_HERO)), unanswered);
    send<3314, 9>(put<8, u8>(kind));
}
void RequestWorldBossUnDeadStart(const std::vector<i32>& heroes) {
    send<4207, 76>(put<8, u32>(State_WorldBossUndead), list<12, u32, 16>(heroes), unanswered);
    send<3314, 9>(put<8, u8>(WBBattle_Undead));
}

void RequestWorldBossLegionAttackHP(i64 damage, u8 value) {
    send<3316, 25>(me(), put<16, i64>(damage), put<24, u8>(value), unanswered);
}
void RequestWorldBossLeaderAttackHP(i64 damage, u16 revivals) {
    send<3325, 26>(me(), put<16, i64>(damage), put<24, u16>(revivals), unanswered);
}
void RequestWorldBossUnDeadAttackHP(int left, int full, int energy, u16 bosses, u8 fallenHero,
                                    const std::vector<WBUnDeadBossBallCount>& balls) {
    send<3327, 52>(me(), put<16, i32>(left), put<20, i32>(full), put<24, i32>(energy), put<28, u16>(bosses),
                   put<30, u8>(fallenHero), list<32, WBUnDeadBossBallCount, 5>(balls).counted<31, u8>(), unanswered);
}

RESP(3301, WorldBossInfo, WorldBossMgr);
RESP(3302, WorldBossSelf, WorldBossMgr);
RESP(3305, ChallengeTrick, WorldBossMgr);
RESP(3307, GetTrickEvent, WorldBossMgr);
RESP(3309, DealTrickEvent, WorldBossMgr);
RESP(3311, DonateRes, WorldBossMgr);
RESP(3315, WorldBossLegionStart, WorldBossMgr);
RESP(3317, WorldBossLegionAttackResult, WorldBossMgr);
RESP(3319, WorldBossRank, WorldBossMgr);
RESP(3321, WorldGainReward, WorldBossMgr);
RESP(3324, WorldBossChallengenum, WorldBossMgr);
RESP(3326, WorldBossUnDeadBattle, WorldBossMgr);
