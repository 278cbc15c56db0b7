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

struct WIRE GuildBossHero {
    u16 id, baseId, talent, level, skillLevel;
    u8 protectorLevel, unnamed11;
    u16 soulArms;
    u8 campStarLevel, unnamed15;
    std::array<u16, 2> runes;
    std::array<u32, 7> soulArmsValues;
    i32 hp, maxHP;
    u32 x, y;  // his cell
};
static_assert(sizeof(GuildBossHero) == 64);

union MSG_RESP_GUILD_BOSS_BATTLE {
    RECORD(976);
    AT(4, u8 boss, result, attempts, count);
    LIST(16, GuildBossHero, 15, heroes, count);
};

union MSG_RESP_CAMP_BOSS_SEASON_INFO {
    RECORD(100);
    AT(4, u32 seconds);
    AT(37, i8 state);
};

union MSG_RESP_CAMP_BOSS_BATTLE {
    RECORD(1024);
    AT(4, u8 result);
};
