// Attackers of the player's city: monsters in City Defence, heroes in the Hero Trial. InstanceHandler.h has the records
// of these attackers.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"

// ---- the defence

void RequestInstanceStart(u16 battle);
void ResquestInstanceInfo(u16 battle, bool continues);  // asks for the attackers; continues: after a won battle
void RequestInstanceReward(u8 card);
void RequestInstanceClean(u16 battle);  // the heroes of the saved line-up get the experience

enum E_InstanceRanking : u8 { Instance_All = 1, Instance_Battle };
void RequestInstanceRank(E_InstanceRanking ranking, u16 battle, u8 page);

union MSG_RESP_INSTANCE_INFO {
    RECORD(13, 1831);
    AT(4, u32 seconds; u16 attempts, progress; u8 result);
};

union MSG_RESP_INSTANCE_START {
    RECORD(5, 1853);
    AT(4, u8 result);
};

union MSG_RESP_INSTANCE_STATUS {
    RECORD(9, 1834);
    AT(7, u8 result, hasReward);
};

union MSG_RESP_INSTANCE_REWARD {
    RECORD(18, 1836);
    AT(6, u16 kind; i32 amount, secondAmount; u16 secondKind);
};

union MSG_RESP_INSTANCE_CLEAN {
    struct WIRE Reward {
        u16 kind, filler;
        i32 amount;
    };
    RECORD(88, 1855);
    AT(4, u8 result);
    AT(6, u16 battle; std::array<Reward, 10> rewards);
};

struct WIRE MSG_RESP_INSTANCE_RANK_TEMP {
    std::array<char, 32> name;
    i64 user;
    u32 value;  // ranking of all battles: the furthest battle; of one battle: its time in ms
    u32 ms;     // time of the furthest battle
    HeadInfo head;
    u32 filler;
};

union MSG_RESP_INSTANCE_RANK {
    RECORD(1024, 1839);
    AT(18, u8 ranking, count, page);
    AT(23, u8 total);
    LIST(24, MSG_RESP_INSTANCE_RANK_TEMP, 17, entries, count);
};

// ---- the trial

void RequestHeroBattleInfo();
void RequestStartHeroBattle(int level, int hero);
void RequestHeroBattleHero();  // asks for the attackers
void RequestHeroBattleReward();
void RequestHeroInvadeRefresh(bool isPaid, bool isElite);  // asks for three other heroes

union MSG_RESP_HERO_INVADE_START {
    RECORD(10, 1843);
    AT(4, u8 result);
    AT(6, u16 level, hero);
};

union MSG_RESP_HERO_INVADE_RESULT {
    RECORD(5, 1848);
    AT(4, u8 result);
};

union MSG_RESP_HERO_INVADE_REWARD {
    RECORD(18, 1850);
    AT(4, u8 result, kind);
    AT(8, i32 amount; u16 extraKind, extraHero, extraCount);
};

union MSG_REQUEST_INSTANCESTART {
    RECORD(12, 1852);
    AT(8, u16 battle);
};

union MSG_REQUEST_INSTANCEINFO {
    RECORD(12, 1830);
    AT(8, u16 battle; u8 filler10, continues);
};

union MSG_REQUEST_INSTANCERANK {
    RECORD(24, 1838);
    AT(8, u64 me; u32 sequence; u16 battle; u8 page, ranking);
};

union MSG_REQUEST_INSTANCEREWARD {
    RECORD(9, 1835);
    AT(8, u8 card);
};

union MSG_REQUEST_INSTANCECLEAN {
    RECORD(21, 1856);
    AT(8, u16 battle; u8 count);
    LIST(11, u8, 10, heroes, count);
};

union MSG_REQUEST_STARTHEROBATTLE {
    RECORD(12, 1842);
    AT(8, u16 level, hero);
};

union MSG_REQUEST_HEROINVADEREFRESH {
    RECORD(10, 1861);
    AT(8, u8 isPaid, isElite);
};
