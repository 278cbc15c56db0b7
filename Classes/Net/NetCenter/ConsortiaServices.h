// The server's answers about an alliance's tasks, technology and bargain.
#pragma once
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

// The two skill arrays have the types and order they have in ConsortiaTechInfo. They are always
// sent at full length, 20 skills of 8 bytes, so the counts tell how many are filled.
union MSG_RESP_TECHNOLOGY_INFO {
    RECORD(212, 2384);
    AT(8, i64 owner, asker);
    AT(33, u8 personSkillCount, skillCount);
    AT(52, std::array<ConsortiaSkillInfo, 10> personSkills, skills);
};

union MSG_RESP_TECHNOLOGY_REWARD {
    RECORD(180, 2386);
    AT(4, u16 result; u8 boxTaken, rewardCount);
    // `taskPoints` lies behind the rewards: twenty of 8 bytes from byte 16 end at 176.
    AT(176, u32 taskPoints);
    LIST(16, TypeResInfoBig, 20, rewards, rewardCount);
};

union MSG_RESP_TECHNOLOGY_TASK {
    RECORD(60, 2385);
    AT(4, u8 result, taskCounter, tasksToday, kind);
    AT(20, u32 equipment);
    AT(28, std::array<u32, 4> tasks; u32 taskPoints, personPoints, points, value552);
};

union MSG_RESP_TECHNOLOGY_REFRESH_TASK {
    RECORD(32, 2387);
    AT(4, u32 result);
    AT(16, std::array<u32, 4> tasks);
};

union MSG_RESP_UPGRADE_TECHNOLOGY_SKILL {
    RECORD(32, 2383);
    AT(4, u8 result, kind; i16 published);
    // `skill`, `level` and `value` repeat the layout of ConsortiaSkillInfo for the one skill
    // concerned.
    AT(16, u32 personPoints, points; u16 skill, level; u32 value);
};

// ---- the bargain

struct WIRE MsgGuildBargainLog {
    std::array<char, 32> name;
    i32 num;
    bool operator==(const MsgGuildBargainLog&) const = default;
};

union MSG_RESP_GUILD_BARGAIN {
    RECORD(28, 2355);
    AT(6, u8 result, state);
    AT(20, u32 price, amount);
};

union MSG_RESP_GUILD_BARGAIN_BUY_GIFT {
    RECORD(60, 2356);
    AT(4, u8 result);
    AT(6, u8 state);
    AT(56, u32 boughtNum);
};

union MSG_RESP_GUILD_BARGAIN_LIST {
    RECORD(788, 2357);
    AT(4, u8 result, count);
    AT(7, u8 page);
    // `total` follows the last log entry, 64 + 20 * 36 = 784, so a longer entry or list would run
    // into it.
    AT(784, u32 total);
    LIST(64, MsgGuildBargainLog, 20, logs, count);
};
