// Three of a purse: up to three players climb two ladders together, one by spent credit, one by spent diamonds.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/Record.h"

struct WIRE TeamBuyMember {
    i64 user;  // below 1: the place is free
    std::array<char, 32> name;
    u32 credit, diamonds;  // both: spent
    HeadInfo head;
    u8 filler[4];
    std::string Name() const { return PlainText(TextOf(name)); }
};

// The part of the records that changes with the group.
struct WIRE TeamBuyGroup {
    std::array<TeamBuyMember, 3> members;  // the first member leads the group
    u32 id;                                // 0: no group
    u8 isOpen, filler[3];
};
// Three members of 56 bytes, the id and four single bytes: 168 + 4 + 4 = 176. Records 6633, 6635
// and 6637 embed the group, so its size is part of their layout too.
static_assert(sizeof(TeamBuyGroup) == 176);

enum E_TeamBuyPhase : u8 { TeamBuy_Forming = 1, TeamBuy_Claiming };
using TeamBuyLevels = std::array<u16, 20>;

// The pairs hold one value per ladder, and claimed keeps up to 20 levels for each of the two.
union MSG_RESP_AC_TAG_TEAM_BUY_INFO {
    RECORD(304, 6633);
    AT(4, u32 seconds);
    AT(16, TeamBuyGroup group; u32 formingSeconds; std::array<u16, 2> gifts; std::array<u32, 2> steps, spent;
       std::array<TeamBuyLevels, 2> claimed; u8 type; E_TeamBuyPhase phase; u8 activity, isSeen, state);
};

struct WIRE MsgACTeamBuyTeamInfo {
    u32 id, power;
    i64 leader;
    std::array<char, 32> name;
    HeadInfo head;
    u8 members, filler[3];
    std::string Name() const { return PlainText(TextOf(name)); }
    // Equal means the same group, even if its power, name or size has changed since. Use it to
    // find a group in a list, not to notice a change.
    bool operator==(const MsgACTeamBuyTeamInfo& other) const { return id == other.id; }
};
static_assert(sizeof(MsgACTeamBuyTeamInfo) == 56);

// These numbers travel in the request and in its answer, from 1 up to 7 for TeamBuy_Open. A new
// operation belongs at the end, or those behind it change their meaning.
enum E_TeamBuyOperation : u8 {
    TeamBuy_Create = 1,
    TeamBuy_Join,
    TeamBuy_Leave,
    TeamBuy_Remove,
    TeamBuy_List,
    TeamBuy_Ask,
    TeamBuy_Open
};

union MSG_RESP_AC_TEAM_BUY_OPERATE {
    RECORD(752, 6635);
    AT(4, u8 result; E_TeamBuyOperation operation; u8 count);
    LIST(16, MsgACTeamBuyTeamInfo, 10, groups, count);
    AT(576, TeamBuyGroup group);
};

union MSG_RESP_AC_TEAM_BUY_GROUP_SYNC {
    RECORD(200, 6637);
    AT(5, u8 hasEnded);
    AT(16, std::array<u32, 2> spent; TeamBuyGroup group);
};

struct WIRE TeamBuyReward {
    u16 kind, id;
    i32 amount;
};
// The weight makes this 12 bytes, against 8 for TeamBuyReward. Forty of them take 480 bytes, which
// is why the diamond gifts of 6638 start at 16 + 480 = 496.
struct WIRE TeamBuyChance {
    u16 kind, id;
    i32 amount, weight;
};
struct WIRE MsgACTeamBuyReward {
    u32 level;
    std::array<std::array<TeamBuyReward, 5>, 2> rewards;  // by ladder
    std::vector<TypeResInfoBig> Rewards(size_t ladder) const;
};
static_assert(sizeof(MsgACTeamBuyReward) == 84);

union MSG_RESP_AC_TEAM_BUY_REWARD {
    RECORD(264, 6636);
    AT(4, u8 result, count, activity, kind);
    LIST(16, TeamBuyReward, 20, rewards, count);
    AT(176, std::array<TeamBuyLevels, 2> claimed; std::array<u16, 2> gifts; u8 isSeen; E_TeamBuyPhase phase; u16 level);
};

union MSG_RESP_AC_TAG_TEAM_BUY_LEFT_REWARD {
    RECORD(976, 6638);
    AT(4, u8 isFirst, filler, creditCount, diamondCount);
    LIST(16, TeamBuyChance, 40, creditGifts, creditCount);
    LIST(496, TeamBuyChance, 40, diamondGifts, diamondCount);
};

// Twelve levels of 84 bytes fill the record to its last byte, so longer ladders need several
// records, framed by isFirst and isLast: 20 levels would take two, with 12 and 8.
union MSG_RESP_AC_TAG_TEAM_BUY_RIGHT_REWARD {
    RECORD(1024, 6639);
    AT(4, u8 isFirst, isLast, count);
    LIST(16, MsgACTeamBuyReward, 12, rewards, count);
};

// operation has no default and has to be given; the other fields can be left out when an operation
// doesn't use them.
struct TeamBuyRequest {
    E_TeamBuyOperation operation;
    u8 sub = 0;
    u32 group = 0;
    i64 user = 0;
    std::string text = {};
    bool isOpen = false;  // to everybody
};
void RequestGroupConsumptionOperate(const TeamBuyRequest& request);
void RequestGroupConsumptionReward(int kind, int level);  // kind 1, 2: a ladder's gift; 3, 4: the reward of its level

union MSG_REQUEST_GROUPCONSUMPTIONOPERATE {
    RECORD(64, 6634);
    AT(8, u64 me; i64 user; u8 filler24[32]; u32 group; u8 operation, sub, activity, isOpen);
    // Lies over filler24 in the line above. It ends at 24 + 32 = 56, where group begins.
    TEXT(24, 32, text);
};
