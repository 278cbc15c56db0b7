#pragma once
#include "engine/Std.h"

void RequestWorldBossLegionAttackHP(i64 damage, u8 value);
void RequestWorldBossLeaderAttackHP(i64 damage, u16 revivals);

struct WBUnDeadBossBallCount {
    std::array<u8, 4> counts;  // the last one is 0
};
void RequestWorldBossUnDeadAttackHP(int left, int full, int energy, u16 bosses, bool isHeroDead,
                                    const std::vector<WBUnDeadBossBallCount>& balls);  // of five vortices at most
