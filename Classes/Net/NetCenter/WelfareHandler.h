// What an alliance gives its members: chests that all of them fill, chests of their own, a salary, and red packets.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

struct WIRE MSG_RESP_DOMAIN_GUILDCHEST_TEMP {
    u32 seconds;  // that it stays
    u16 id, level;
};

union MSG_RESP_DOMAIN_GUILDCHEST {
    RECORD(1024);
    AT(4, u16 ownActivity, activity);
    AT(16, u32 coolDown; u8 level, percent, count);
    LIST(24, MSG_RESP_DOMAIN_GUILDCHEST_TEMP, 125, chests, count);
};

union MSG_RESP_DOMAIN_BROADCAST {
    static constexpr u8 NewChest = 1;
    RECORD(24);
    AT(8, u16 activity; u8 kind, unnamed11, percent, level);
    AT(16, MSG_RESP_DOMAIN_GUILDCHEST_TEMP chest);
};

union MSG_RESP_DOMAIN_GAINWELFARE {
    RECORD(18);
    AT(4, u16 amount, packet);
    AT(16, u8 isPacket, result);
};

union MSG_RESP_DOMAIN_CHEST_REWARD {
    RECORD(20);
    AT(4, u32 ownActivity; u8 result; std::array<u8, 3> chests; TypeResInfoBig reward);
};

union MSG_RESP_WORLDSERVER_DOMAININFO {
    RECORD(20);
    AT(16, u8 hasChests; std::array<u8, 3> chests);
};

union MSG_RESP_GUILD_SALARY_INFO {
    RECORD(49);
    AT(4, u32 seconds);
    AT(16, u32 amount, nextAmount);
    AT(26, u16 nextActivityBonus);
    AT(30, u16 nextOwnBonus; u8 isActive, isTooNew, unnamed34, kind, nextKind);
    AT(38, u16 activityBonus, ownBonus);
    AT(48, u8 unnamed48);
};

union MSG_RESP_GUILD_SALARY_REWARD {
    RECORD(17);
    AT(16, u8 result);
};

void RequestDomainWelfareInfo();
void RequestDomainGainWelfare(int packet, int kind);  // kind 0: all of the alliance's chests, 1: a share of a packet
void RequestDomainRedPacketInfo();
void RequestDomainRedPacketRecord(int packet);
void RequestDomainGuildSalaryInfo();
void RequestDomainGuildSalaryReward();
void RequestDomainPersonalReward(int chest);
