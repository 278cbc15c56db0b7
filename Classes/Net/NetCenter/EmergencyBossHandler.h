#pragma once
#include "Classes/Net/NetCenter/CampBossHandler.h"

void RequestRespEmergencyTrigger(u8 trigger);  // 1: its screen asks, 0: the city was entered
void RequestEmergencyBossSelect(u32 boss, u8 kind, bool paid);
void RequestEmergencyBossBattle(u32 boss);  // with the saved line-up
void RequestEmergencyBossAttackHp(u32 boss, u32 left, u32 full);

union MSG_RESP_EMERGENCY_BOSS_BATTLE {
    RECORD(88);
    AT(16, u32 opponent);
    AT(21, u8 result);
    AT(24, GuildBossHero boss);  // hit points that come on top of his own
};
