// Night Watch: a team defends its base. The room, the battle that follows, and the levels of the base's buildings.
#pragma once
#include "Classes/Logic/Battle/TeamPlayer.h"

// What requests tell of a member: the part of his record that has his buildings, and who serves in them.
using TeamBase = std::array<u8, 692>;
constexpr size_t TeamBaseAt = 60;

// ---- requests; bases are those that MakeBase() returns
void RequestTeamDefendCreateRoom(int stage, const TeamPlayer& base, bool again);
void RequestTeamDefendJoinRoom(int stage, const TeamPlayer& base);
void RequestTeamDefendAgreeInvitePlayer(int room, int stage, const TeamPlayer& base);
void RequestTeamDefendChangeBuilding(const TeamPlayer& base);
void RequestTeamDefendCancelJoinRoom();
void RequestTeamDefendExitRoom();
void RequestTeamDefendChangePosition(int area);
void RequestTeamDefendChangeRatate(int quarters);
void RequestTeamDefendInvitePlayer(u32 power);  // invites the player's alliance
void RequestTeamDefendKickPlayer(i64 user);
void RequestTeamDefendRoomReady();
void RequestTeamDefendBuildingLevelUp(int baseId, int paid);
void RequestTeamDefendBuildingLevelUpSpeedUp();

// ---- the room. Behind these fields follow the member's base and pets.

union MSG_RESP_TEAM_DEFEND_ENTER_ROOM {
    static constexpr size_t Base = 24, Pets = 716;
    RECORD(956, 2703, 2714);
    AT(4, u8 result, isAgain);
    AT(16, i32 room; u8 area, nobility; u16 stage);
};

union MSG_RESP_TEAM_DEFEND_AGREE_INVITE {
    static constexpr size_t Base = 36, Pets = 728;
    RECORD(968, 2719);
    AT(4, u8 result);
    AT(16, i32 room);
    AT(24, i64 master; u8 area, nobility; u16 stage);
};

union MSG_RESP_TEAM_DEFEND_CHANGE_BUILDING {
    static constexpr size_t Base = 24, Pets = 716;
    RECORD(956, 2706);
    AT(4, u8 result);
    AT(16, i64 user);
};

union MSG_RESP_TEAM_DEFEND_JOIN_ROOM {
    RECORD(17, 2701);
    AT(4, u8 result, waiting);
    AT(8, i64 user; u8 marked);
};

union MSG_RESP_TEAM_DEFEND_CHANGE {  // a member has another area, or has turned his base
    RECORD(25, 2708, 2710);
    AT(16, i64 user; u8 value);
};

union MSG_RESP_TEAM_DEFEND_EXIT_ROOM {
    RECORD(32, 2712);
    AT(16, i64 user);
    AT(28, i32 reason);
};

union MSG_RESP_TEAM_DEFEND_KICK_PLAYER {
    RECORD(24, 2721);
    AT(4, u8 result);
    AT(16, i64 user);
};

union MSG_RESP_TEAM_DEFEND_READY {
    RECORD(17, 2723);
    AT(16, u8 seconds);
};

// ---- the battle: these records come in any order, the last one begins it

union MSG_RESP_TEAM_DEFEND_BATTLE_PLAYER_POS {
    RECORD(216, 2747);
    AT(8, i64 user; TeamLayout layout);
};

union MSG_RESP_TEAM_DEFEND_BATTLE {
    RECORD(19, 2725);
    AT(18, u8 nobility);
};

union MSG_RESP_TEAM_DEFEND_BATTLE_HERO {
    struct WIRE Heroes {
        u16 firstId, baseId;
        u8 level, skillLevel;
        u16 talent;
        u8 count, filler;
    };
    struct WIRE Wave {
        u16 frame;
        u8 count, filler;
        Heroes groups[9];
    };
    RECORD(1010, 2728);
    AT(4, u8 count);
    LIST(6, Wave, 10, waves, count);
};
static_assert(sizeof(MSG_RESP_TEAM_DEFEND_BATTLE_HERO::Wave) == 94);

union MSG_RESP_TEAM_DEFEND_BATTLE_SOLDIER {
    struct WIRE Soldiers {
        u8 baseId, level;
        u16 count;
    };
    struct WIRE Wave {
        u16 frame;
        u8 count, filler;
        Soldiers groups[10];
    };
    RECORD(1018, 2727);
    AT(4, u8 count);
    LIST(6, Wave, 23, waves, count);
};
static_assert(sizeof(MSG_RESP_TEAM_DEFEND_BATTLE_SOLDIER::Wave) == 44);

// ---- buildings

union MSG_RESP_TEAM_DEFEND_LEVELUP {
    RECORD(20, 2735);
    AT(4, u8 result, building);
    AT(16, i32 seconds);
};

union MSG_RESP_TEAM_DEFEND_LEVELUP_SPEEDUP {
    RECORD(7, 2737);
    AT(4, u8 result, building, level);
};

union MSG_RESP_TEAM_DEFEND_LEVELUP_COMPLETE {
    RECORD(6, 2738);
    AT(4, u8 building, level);
};

union MSG_REQUEST_TEAMDEFENDCREATEROOM {
    RECORD(744, 2713);
    AT(49, u8 isAgain; u16 stage; TeamBase base);
};

union MSG_REQUEST_TEAMDEFENDJOINROOM {
    RECORD(744, 2700);
    AT(50, u16 stage; TeamBase base);
};

union MSG_REQUEST_TEAMDEFENDAGREEINVITEPLAYER {
    RECORD(748, 2718);
    AT(48, i32 room; u8 filler52[2]; u16 stage; TeamBase base);
};

union MSG_REQUEST_TEAMDEFENDCHANGEBUILDING {
    RECORD(708, 2705);
    AT(8, u64 me; TeamBase base);
};

union MSG_REQUEST_TEAMDEFENDCHANGEPOSITION {
    RECORD(17, 2707);
    AT(16, u8 area);
};

union MSG_REQUEST_TEAMDEFENDCHANGERATATE {
    RECORD(17, 2709);
    AT(16, u8 quarters);
};

union MSG_REQUEST_TEAMDEFENDINVITEPLAYER {
    RECORD(64, 2715);
    AT(56, u32 power);
};

union MSG_REQUEST_TEAMDEFENDKICKPLAYER {
    RECORD(28, 2720);
    AT(16, i64 user);
};

union MSG_REQUEST_TEAMDEFENDBUILDINGLEVELUP {
    RECORD(21, 2734);
    AT(16, u8 baseId, paid);
};
