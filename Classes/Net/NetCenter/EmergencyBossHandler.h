#pragma once
#include "engine/Std.h"

void RequestRespEmergencyTrigger(u8 trigger);  // 1: its screen asks, 0: the city was entered
void RequestEmergencyBossSelect(u32 boss, u8 kind, bool paid);
void RequestEmergencyBossAttackHp(u32 boss, u32 left, u32 full);
