// What the server tells about the chests and salaries of an alliance's members.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

struct WIRE GuildChest {
    u32 seconds;  // until the chest vanishes
    u16 id, level;
};

union MSG_RESP_DOMAIN_GUILDCHEST {
    RECORD(1024, 3518);
    AT(4, u16 ownActivity, activity);
    AT(16, u32 wait; u8 level, percent, count);
    LIST(24, GuildChest, 125, chests, count);
};

union MSG_RESP_DOMAIN_BROADCAST {
    RECORD(24, 3527);
    AT(8, u16 activity; u8 kind);
    AT(12, u8 percent, level);
    AT(16, GuildChest chest);
};

// A gift that a member shares with the others.
struct WIRE RedPacket {
    u32 seconds;  // until the gift vanishes
    u16 id;
    u8 kind, left;  // left: shares that nobody has taken
    std::array<char, 32> sender;
    u8 taken, filler[3];  // taken: the player has had his share
};
static_assert(sizeof(RedPacket) == 44);

union MSG_RESP_DOMAIN_REDPACKET {
    RECORD(1024);
    AT(4, u8 count, isLast);
    LIST(16, RedPacket, 22, packets, count);
};

struct WIRE RedPacketShare {
    u16 amount;
    std::array<char, 32> name;
    bool operator==(const RedPacketShare&) const = default;
};

union MSG_RESP_DOMAIN_REDPACKET_RECORD {
    RECORD(1024, 3523);
    AT(4, u8 count);
    LIST(16, RedPacketShare, 29, shares, count);
};

union MSG_RESP_DOMAIN_GAINWELFARE {
    RECORD(20, 3521);
    AT(4, u16 amount, packet);
    AT(16, u8 isPacket, result);
};

enum E_WelfareBox : u8 { Box_Locked, Box_Taken, Box_Ready };
using WelfareBoxes = std::array<u8, 3>;

union MSG_RESP_DOMAIN_CHEST_REWARD {
    RECORD(20, 3565);
    AT(4, u32 ownActivity; u8 result; WelfareBoxes boxes; TypeResInfoBig reward);
};

union MSG_RESP_WORLDSERVER_DOMAININFO {
    RECORD(20, 3529);
    AT(16, u8 hasChests; WelfareBoxes boxes);
};

union MSG_RESP_GUILD_SALARY_INFO {
    RECORD(49, 2352);
    AT(4, u32 wait);
    AT(16, u32 amount, nextAmount);  // amount 0: this salary is paid already
    AT(26, u16 nextActivityBonus);   // percent
    AT(30, u16 nextOwnBonus; u8 isActive, isNew);
    AT(35, u8 kind, nextKind);
    AT(38, u16 activityBonus, ownBonus);
};

union MSG_RESP_GUILD_SALARY_REWARD {
    RECORD(20, 2354);
    AT(16, u8 result);
};

struct WIRE MSG_RESP_DOMAIN_CHEST_RANK_TEMP {
    u16 value;
    std::array<char, 32> name;
    HeadInfo head;
    bool operator==(const MSG_RESP_DOMAIN_CHEST_RANK_TEMP&) const = default;
};

union MSG_RESP_DOMAIN_CHEST_RANK {
    RECORD(408, 3525);
    AT(4, i32 page);
    AT(16, u8 count, total; u16 ownValue, ownRank);
    LIST(28, MSG_RESP_DOMAIN_CHEST_RANK_TEMP, 10, rows, count);
};
