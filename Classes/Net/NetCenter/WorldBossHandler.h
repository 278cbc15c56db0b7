#pragma once
#include "Classes/Net/Record.h"

void RequestWorldBossLegionAttackHP(i64 damage, u8 value);
void RequestWorldBossLeaderAttackHP(i64 damage, u16 revivals);

struct WBUnDeadBossBallCount {
    std::array<u8, 4> counts;  // the last one is 0
};
void RequestWorldBossUnDeadAttackHP(int left, int full, int energy, u16 bosses, bool isHeroDead,
                                    const std::vector<WBUnDeadBossBallCount>& balls);  // of five vortices at most

union MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT {
    RECORD(24);
    AT(4, u16 revivals, kills);
    AT(16, u8 kind, isHeroDead);  // kind 2: of the undead boss
    AT(20, u32 score);
};
