/*
 * Sends the requests of the world boss event and routes its answers to WorldBossMgr. A legion or
 * undead battle begins with the line-up, handed to RequestProtectorLineup(), and then the start
 * message, which both kinds share. During the fight damage is reported in messages marked
 * unanswered, as are the two about buildings.
 */
#include "Classes/Net/NetCenter/WorldBossHandler.h"

#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "localdata/UserLocalData.h"

void RequestWorldBossInfo(u8 asks, u8 summons) { send(MSG_REQUEST_WORLDBOSSINFO{.asks = asks, .summons = summons}); }
void RequestChallengeTrick() { send<3304, 8>(); }
void RequestGetTrickEvent() { send<3306, 8>(); }
void RequestDealTrickEvent(u8 kind, u32 first, u32 second) {
    send(MSG_REQUEST_DEALTRICKEVENT{.first = first, .second = second, .kind = kind});
}
void RequestDonateres(u8 resource, u32 amount) { send(MSG_REQUEST_DONATERES{.amount = amount, .resource = resource}); }
// The page comes first here but last in the record; both are ints, so swapped arguments still
// compile.
void RequestWorldBossRank(int page, int kind) { sendQuestion(MSG_REQUEST_WORLDBOSSRANK{.kind = kind, .page = page}); }
void RequestWorldGainReward(int activity) { send(MSG_REQUEST_WORLDGAINREWARD{.activity = activity}); }

// A request holds at most 200 places, so the caller splits a longer list and numbers the pieces
// with batch and batches.
void RequestWorldBossBuildingPosInfo(u8 batch, u8 batches, const std::vector<WBBuildingPosInfo>& places) {
    MSG_REQUEST_WORLDBOSSBUILDINGPOSINFO request{.batch = batch, .batches = batches};
    request.places(places);
    send(request, unanswered);
}
// All bindings go in one message, which has room for 80 and no batch numbers.
void RequestWorldBossBuildingBindHero(const std::vector<WBBuildingBindHero>& bindings) {
    MSG_REQUEST_WORLDBOSSBUILDINGBINDHERO request{};
    request.bindings(bindings);
    send(request, unanswered);
}

void RequestWorldBossLegionStart(int kind) {
    // The saved heroes have to be loaded before GetFreeHeroIds() reads them on the next line.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_WORLD_BOSS_HERO);
    // The line-up goes ahead of the start message, so the two calls must keep this order.
    RequestProtectorLineup(State_WorldBossLegion, UserLocalData::s_pInstance->GetFreeHeroIds(ULD_WORLD_BOSS_HERO), 15);
    send(MSG_REQUEST_WORLDBOSSLEGIONSTART{.battle = u8(kind)});
}
void RequestWorldBossUnDeadStart(const std::vector<i32>& heroes) {
    RequestProtectorLineup(State_WorldBossUndead, heroes);
    // The legion's start message serves here too; its battle field alone tells the server which
    // fight begins.
    send(MSG_REQUEST_WORLDBOSSLEGIONSTART{.battle = WBBattle_Undead});
}

void RequestWorldBossLegionAttackHP(i64 damage, u8 reserved) {
    send(MSG_REQUEST_WORLDBOSSLEGIONATTACKHP{.damage = damage, .reserved = reserved}, unanswered);
}
// Damage to the leader has a message of its own, which carries the revivals where the legion's has
// the reserved byte.
void RequestWorldBossLeaderAttackHP(i64 damage, u16 revivals) {
    send(MSG_REQUEST_WORLDBOSSLEADERATTACKHP{.damage = damage, .revivals = revivals}, unanswered);
}
void RequestWorldBossUnDeadAttackHP(int left, int full, int energy, u16 bosses, u8 fallenHero,
                                    const std::vector<WBUnDeadBossBallCount>& balls) {
    MSG_REQUEST_WORLDBOSSUNDEADATTACKHP request{
        .left = left, .full = full, .energy = energy, .bosses = bosses, .fallenHero = fallenHero};
    // The list has room for five entries, one for each vortex.
    request.balls(balls);
    send(request, unanswered);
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
