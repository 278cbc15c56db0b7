// Domain, the city that an alliance builds together: messages between its members and the server.
#pragma once
#include "Classes/Net/Record.h"

// ---- buildings

struct WIRE MSG_RESP_DOMAIN_BUILDINFO_TEMP {
    i32 time;  // seconds until the building is ready; 0: it is
    u16 x, y, id;
    u8 kind, levelLessOne;  // a new building has level 0 until it is ready
    u16 hero;               // the hero posted there
    u16 filler;

    static constexpr u16 FirstKind = 220;
    u16 baseId() const { return FirstKind + kind; }
    u8 level() const { return u8(levelLessOne + 1); }
};
static_assert(sizeof(MSG_RESP_DOMAIN_BUILDINFO_TEMP) == 16);

// Changes to buildings.
enum E_DomainOperation : u8 {
    Domain_Moved = 0,
    Domain_Built = 1,
    Domain_Upgraded = 2,  // one begins, or many are done at once
    Domain_Posted = 5,    // a hero was posted or removed
};

union MSG_RESP_DOMAIN_BUILDINFO {
    RECORD(1024, 3504);
    AT(4, u16 isLast; i16 count);
    LIST(8, MSG_RESP_DOMAIN_BUILDINFO_TEMP, 60, buildings, count);
    AT(968, u64 user);
};

union MSG_RESP_DOMAIN_OPERATEBUILD {
    RECORD(1000, 3503);
    AT(965, u8 operation, count);
    LIST(4, MSG_RESP_DOMAIN_BUILDINFO_TEMP, 60, buildings, count);
};

union MSG_RESP_DOMAIN_BUILD_UPDATE_BROADCAST {
    struct WIRE Entry {
        u16 id, unnamed2, x, y;
        u8 levelLessOne, kind;
        u16 unnamed10;
    };
    RECORD(744, 3536);
    AT(8, i64 user; u32 wealth; u8 count, operation);
    LIST(24, Entry, 60, buildings, count);
};

void RequestDomainBuildingInfo(int alliance);
void RequestDomainMovebuild(int building, u16 x, u16 y);
void RequestDomainCreateBuild(int kind, int building, u16 x, u16 y);  // building -1: a new one, else its next level
void RequestDomainSpeedBuilding(int building);
void RequestDomainCheckBuilding(int building);  // asks whether the building is ready, once its time has run out

union MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE {
    struct WIRE Entry {
        i32 id;
        u16 x, y;
        u32 filler;
    };
    static constexpr size_t Room = 60;
    RECORD(748, 3535);
    AT(24, u8 operation, count, number, total);  // number, total: of messages, from 1
    LIST(28, Entry, Room, buildings, count);
};
void RequestDomainBuildBatchUpdate(MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE& request);
// Sends as many messages as the buildings need.
void RequestDomainBuildBatchUpdate(E_DomainOperation operation,
                                   const std::vector<MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE::Entry>& buildings);

// ---- blessings

void RequestDomainBuffUpgrade(int buff);
void RequestDomainBuyBuffer(int buff, int operation);  // 0 buys it, 1 cancels it

union MSG_RESP_DOMAIN_BUFFER_UPGRADE {
    RECORD(8, 3509);
    AT(4, u8 result);
};

union MSG_RESP_DOMAIN_BUY_BUFFER {
    RECORD(20, 3513);
    AT(16, u8 result, operation);
};

union MSG_RESP_DOMAIN_BATTLE_BUFFER {
    RECORD(28, 3526);
    AT(24, u8 count);
    LIST(4, i32, 5, buffs, count);
};

// ---- heroes

struct WIRE MSG_RESP_GUILD_HERO_INFO_TEMP {
    i32 exp;
    u32 skillExp;
    i32 star;  // points towards the hero's promotion
    u16 id, baseId, talent, talent2;
    u32 filler;
};
static_assert(sizeof(MSG_RESP_GUILD_HERO_INFO_TEMP) == 24);

union MSG_RESP_GUILD_HERO_INFO {
    RECORD(1024, 3550);
    AT(4, i16 count);
    LIST(16, MSG_RESP_GUILD_HERO_INFO_TEMP, 42, heroes, count);
};

enum E_GuildDonation : u8 { Donate_Exp = 0, Donate_Skill = 1, Donate_Star = 2 };

union MSG_RESP_GUILD_DONATE_LIST {  // the donations that are wanted now
    RECORD(30, 3537);
    AT(19, u8 count);
    LIST(20, u16, 3, options, count);
};

union MSG_RESP_GUILD_DONATE {
    RECORD(8, 3539);
    AT(4, u8 result, kind, unnamed6, factor);
};

union MSG_RESP_GUILD_DONATE_NUM {
    RECORD(12, 3541);
    AT(4, u16 left);
    AT(8, u32 time);
};

void RequestSetGuildHeroBase(int building, int hero);  // hero -1: removes the posted hero
void RequestGuildHeroChange(u16 mark);                 // recruits the hero of this mark
void RequestGuildHeroStar(u16 hero);
void RequestGuildDonate(u8 kind, u16 hero, u16 option);  // option: for stars the hero's level

// ---- the defence. These messages are also what a video of it consists of.

struct WIRE MSG_GUILD_HERO_BATTLE_INFO {
    u16 id, baseId, talent, filler;
    u8 level, skillLevel;
};

union MSG_RESP_GUILD_DEFEND {
    RECORD(40, 3552);
    AT(20, u32 seed, video);
    AT(32, u8 refused);
};

union MSG_RESP_GUILD_DEFEND_BUILD {
    RECORD(976, 3553);
    AT(6, i16 count);
    LIST(16, MSG_RESP_DOMAIN_BUILDINFO_TEMP, 60, buildings, count);
};

union MSG_RESP_GUILD_DEFEND_HERO {
    RECORD(120, 3554);
    AT(4, i16 count);
    LIST(16, MSG_GUILD_HERO_BATTLE_INFO, 10, heroes, count);
};

// The monsters that appear at one frame of the battle.
template <class Group>
struct WIRE GuildDefendWave {
    u16 frame;
    u8 count, filler;
    std::array<u8, 10 * sizeof(Group)> bytes;
    RecordList<Group> groups() const { return {bytes.data(), std::min<size_t>(count, 10)}; }
    void groups(const Group& group) {  // adds a group if there is room
        if (count < 10) std::memcpy(bytes.data() + sizeof group * count++, &group, sizeof group);
    }
};

struct WIRE GuildDefendMonsterSoldier {
    u16 id;
    u8 level, count;
};

struct WIRE GuildDefendMonsterHero {
    u16 baseId, talent, firstId;
    u8 level, skillLevel, count, filler;
};

union MSG_RESP_GUILD_DEFEND_MONSTER_SOLDIER {
    RECORD(358, 3555);
    AT(4, u8 count);
    LIST(6, GuildDefendWave<GuildDefendMonsterSoldier>, 8, waves, count);
};

union MSG_RESP_GUILD_DEFEND_MONSTER_HERO {
    RECORD(838, 3556);
    AT(4, u8 count);
    LIST(6, GuildDefendWave<GuildDefendMonsterHero>, 8, waves, count);
};

union MSG_RESP_GUILD_DEFEND_RESULT {
    RECORD(40, 3559);
    AT(32, u8 won);
};

union MSG_RESP_GUILD_DEFEND_GET_REWARD {
    RECORD(44, 3558);
    AT(4, u32 level);
    AT(40, u8 kind, result);
};

enum E_GuildDefendReward : u8 { DefendReward_Daily = 0, DefendReward_First = 1 };

void RequestGuildDefend(int level);
void RequestGuildDefendGetReward(int level, E_GuildDefendReward kind);

union MSG_REQUEST_DOMAINBUILDINGINFO {
    RECORD(24, 3501);
    AT(8, u64 me; i32 alliance);
};

union MSG_REQUEST_DOMAINMOVEBUILD {
    RECORD(32, 3502);
    AT(8, i32 alliance; u8 filler12[4]; i32 building; u16 x, y; u64 me);
};

union MSG_REQUEST_DOMAINCREATEBUILD {
    RECORD(40, 3505);
    AT(8, u64 me; i32 alliance; u8 filler20[4]; i32 kind, building; u16 x, y);
};

union MSG_REQUEST_DOMAINSPEEDBUILDING {
    RECORD(28, 3533);
    AT(8, u64 me; i32 alliance; u8 filler20[4]; i32 building);
};

union MSG_REQUEST_DOMAINCHECKBUILDING {
    RECORD(24, 3534);
    AT(8, u64 me; i32 alliance, building);
};

union MSG_REQUEST_DOMAINBUFFUPGRADE {
    RECORD(24, 3508);
    AT(8, u64 me; i32 alliance, buff);
};

union MSG_REQUEST_DOMAINBUYBUFFER {
    RECORD(24, 3512);
    AT(8, u64 me; i32 alliance; u16 buff; u8 operation);
};

union MSG_REQUEST_SETGUILDHEROBASE {
    RECORD(28, 3560);
    AT(20, i32 building, hero);
};

union MSG_REQUEST_GUILDHEROCHANGE {
    RECORD(24, 3544);
    AT(20, u16 mark);
};

union MSG_REQUEST_GUILDHEROSTAR {
    RECORD(22, 3542);
    AT(20, u16 hero);
};

union MSG_REQUEST_GUILDDONATE {
    RECORD(26, 3538);
    AT(20, u16 hero, option; u8 times, kind);
};

union MSG_REQUEST_GUILDDEFEND {
    RECORD(28, 3551);
    AT(24, i32 level);
};

union MSG_REQUEST_GUILDDEFENDGETREWARD {
    RECORD(13, 3557);
    AT(8, i32 level; u8 kind);
};
