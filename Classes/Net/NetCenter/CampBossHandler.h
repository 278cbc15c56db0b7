// The bosses of the camps and of alliances.
#pragma once
#include "Classes/Net/Record.h"

void RequestCampBossSeasonInfo();
void RequestCampBossRankReward();
void RequestCampBossBuyInfo(int amount, u8 kind);  // 2: from the camp's window; 0, 1: for credit
void RequestCampBossBattle();
void RequestAttackCampBossHp(i64 damage, int boss);
void RequestEnterConsortiaBoss();
void RequestAttackConsortiaBossHp(i64 damage);

union MSG_RESP_CAMP_BOSS_SEASON_INFO {
    RECORD(100);
    AT(4, u32 seconds);
    AT(37, i8 state);
};

union MSG_RESP_CAMP_BOSS_BATTLE {
    RECORD(1024);
    AT(4, u8 result);
};
