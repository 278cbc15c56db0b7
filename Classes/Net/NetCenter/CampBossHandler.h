// The bosses of the camps, and the Alliance Boss.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

void RequestCampBossSeasonInfo();
void RequestCampBossRankReward();
enum E_CampBossTrade : u8 { Trade_Challenge, Trade_BuyBuff, Trade_SellBuff };
void RequestCampBossBuyInfo(int buff, E_CampBossTrade trade);  // buff 0: buys a challenge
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
    u32 x, y;  // the boss's cell
};
static_assert(sizeof(GuildBossHero) == 64);

union MSG_RESP_GUILD_BOSS_BATTLE {
    RECORD(976, 2320);
    AT(4, u8 boss, result, attempts, count);
    LIST(16, GuildBossHero, 15, heroes, count);
};

union MSG_RESP_CAMP_BOSS_SEASON_INFO {
    RECORD(100, 1864);
    AT(4, u32 seconds);
    AT(16, i32 rewardRank, rank, boss, heroBonus; u32 buff; u8 level; i8 state);  // rewardRank: of the last season
    AT(39, u8 camp, left, bought, rewardCount, markCount);                        // left, bought: challenges today
    AT(98, u16 levels);                                                           // number of the boss's levels
    AT(94, u16 campBonus);                // both bonuses: percentages of a hero's own attributes
    LIST(44, u16, 10, marks, markCount);  // the heroes that the season favours
    LIST(64, TypeResInfo, 5, rewards, rewardCount);
};

// What has changed after a purchase or a challenge.
union MSG_RESP_CAMP_BOSS_SYN_INFO {
    RECORD(11, 1869);
    AT(4, u32 buff; u8 left, bought, level);
};

union MSG_RESP_CAMP_BOSS_RANK_REWARD {
    RECORD(5, 1866);
    AT(4, u8 result);
};

union MSG_RESP_CAMP_BOSS_BUY_INFO {
    RECORD(6, 1868);
    AT(4, u8 result, kind);
};

union MSG_RESP_CAMP_BOSS_BATTLE {
    RECORD(52, 1871);
    AT(4, u8 result, skillLevel; u16 level; u32 magic; i32 hero; u32 x, y);  // magic 0: no spell was bought
    AT(24, std::array<u32, 2> repress);  // percent of his strength that is left against other camps
    AT(32, i32 hp; u32 maxHP, attack, talent, heroUp);
};

union MSG_RESP_CAMP_BOSS_BATTLE_RESULT {
    RECORD(36, 1874);
    AT(4, u8 isWon, count);
    LIST(24, TypeResInfo, 2, rewards, count);
};

union MSG_REQUEST_CAMPBOSSBUYINFO {
    RECORD(13, 1867);
    AT(8, i32 buff; E_CampBossTrade trade);
};

union MSG_REQUEST_ATTACKCAMPBOSSHP {
    RECORD(28, 1872);
    AT(16, i64 damage; u16 boss);
};

union MSG_REQUEST_ATTACKCONSORTIABOSSHP {
    RECORD(24, 2321);
    AT(16, i64 damage);
};
