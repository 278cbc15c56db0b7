// Season Battles, a tournament: sessions for players of about the same power, with preliminaries, groups and finals.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"

constexpr i64 SeasonTimesBegin = 1576800000;  // the ranking counts seconds from 20 December 2019

// ---- line-ups

enum E_PvpApply : u8 { PvpApply_Enrol = 1, PvpApply_Battle = 2, PvpApply_Change = 4 };

struct WIRE PvpPlace {
    u16 hero;
    u8 place, team;  // from 1
};

union MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP {
    RECORD(84, 4372);
    LIST(8, PvpPlace, 18, heroes, count);
    AT(80, E_PvpApply operation; u8 count, session);
};

// Asks for the line-up of a player, or of a place in a bracket.
union MSG_REQUEST_PVP_PLAYER_LINE_UP {
    static constexpr u8 Finals = 200;  // a value of `group`
    RECORD(29, 4379);
    AT(16, i64 user; u8 division, group, position, isPlace, session);
};

struct WIRE MSG_PVP_HERO_SHOW_LINE {
    u16 baseId, talent, topLevel;  // baseId 0: an empty place
    u8 level, filler7[3];
};

union MSG_RESP_PVP_PLAYER_LINE_UP {
    RECORD(207, 4380);
    AT(4, u8 result; std::array<u8, 3> hasTeam);
    AT(16, i64 user; std::array<std::array<MSG_PVP_HERO_SHOW_LINE, 6>, 3> teams; u8 division, group, position);
};

// ---- the season

// The tournament's stage. Each session has a stage of its own, too.
enum E_PvpStage : u8 {
    PvpStage_None = 0,
    PvpStage_Enrolment = 1,
    PvpStage_Closed = 2,
    PvpStage_Preliminaries = 50,
    PvpStage_Groups = 101,  // line-ups may be changed; the groups' rounds follow
    PvpStage_LastOfGroups = 111,
    PvpStage_Finals = 151,
    PvpStage_Bets = 153,
    PvpStage_LastOfFinals = 162,
    PvpStage_Settled = 200,
    PvpStage_Over = 201,
};

struct WIRE PvpSession {
    u8 id, groups, stage, filler3;
    u32 enrolled;
};

union MSG_RESP_PVP_SEASON_INFO {
    RECORD(192, 4371);
    AT(16, i32 price, discount);  // both of the privilege
    AT(28, i32 season; u32 time, enrolled; u16 points; u8 stage, session, isAutomatic, automaticSession);
    AT(46, u8 hasPrivilege, isPrivilegeTaken, filler48, divisions, division, group, isFinalist, battlesLeft,
       refreshesLeft, teamSize, sessionCount);
    AT(60, std::array<u8, 16> hasBet);  // by division
    LIST(80, PvpPlace, 18, team, teamSize);
    LIST(152, PvpSession, 5, sessions, sessionCount);
};

union MSG_RESP_PVP_APPLY_UPDATE_LINE_UP {
    static constexpr size_t Team = 72, Sessions = 40;
    RECORD(136, 4374);
    AT(4, u8 result, filler5, isAutomatic, stage);
    AT(88, u32 enrolled; u8 teamSize, session, automaticSession, sessionCount);
    LIST(16, PvpPlace, 18, team, teamSize);
    LIST(96, PvpSession, 5, sessions, sessionCount);
};

// ---- brackets

struct WIRE MsgPVPPlayer {
    enum E_Kind : u8 { Other, User, Robot };
    u32 power;
    char name[32];
    HeadInfo head;
    E_Kind kind;
    u8 position, isKnown, isMarked;
    std::string Name() const;  // a player who isn't known yet has a text instead
};
static_assert(sizeof(MsgPVPPlayer) == 44);

struct WIRE MsgPVPReport {
    std::array<u32, 3> reports;
    std::array<u8, 3> winners;  // positions
    u8 sideA, sideB, winner, opener, filler19;
};
static_assert(sizeof(MsgPVPReport) == 20);

enum E_PvpGroupRequest : u8 { PvpGroup_Group, PvpGroup_Finals, PvpGroup_Quiz, PvpGroup_Bet };

union MSG_RESP_PVP_GROUP_INFO {
    RECORD(1021, 4376);
    AT(5, u8 division, group, kind);
    AT(16, std::array<MsgPVPReport, 15> matches; std::array<MsgPVPPlayer, 16> players; u8 session);
};

union MSG_RESP_PVP_PRELIM_RIVAL {
    RECORD(87, 4378);
    AT(4, u8 result);
    AT(6, u16 points);
    AT(16, i64 user; MsgPVPPlayer rival; std::array<u8, 16> won; u8 filler84, refreshesLeft, battlesLeft);
};

union MSG_RESP_PVP_GUESS_INFO {
    RECORD(738, 4386);
    AT(4, u8 result, division, position, kind);  // position: of the player he has bet on; 0: no bet
    AT(16, u32 pool, bets; std::array<MsgPVPPlayer, 16> players);
    AT(732, std::array<u8, 5> bags);  // bags that the player has bought, from 1
};

struct WIRE MSG_PVP_HONOR {
    char name[32];
    HeadInfo head;
    u8 isRobot, filler37;
    std::string Name() const;
};

union MSG_RESP_PVP_SEASON_HONOR {
    struct WIRE Group {
        std::array<MSG_PVP_HONOR, 4> best;
        u8 number, filler153[3];
    };
    RECORD(968, 4382);
    AT(4, u8 result, groups, isFirst, count);
    AT(16, u32 seasons, season; u8 session);
    LIST(32, Group, 6, entries, count);
};

void RequestPvpSeasonInfo(int kind);
void RequestPvpApply(MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP* request);
void RequestPvpApplyChange(bool on, int session);  // switches automatic enrolment
// With a bet, group is the position of a player in the finals.
void RequestPvpGroupInfo(E_PvpGroupRequest kind, u8 session, u8 division, u8 group, u8 bag);
void RequestPvpPrelimRival(u8 kind);  // kind 1: another opponent, 2: fights this one
void RequestPvpLineUp(MSG_REQUEST_PVP_PLAYER_LINE_UP* request);
void RequestPvpBattleReport(int report);
void RequestPvpSeasonHonorInfo(int season, int session);
void RequestGainPvpPrivilege();

union MSG_REQUEST_PVPSEASONINFO {
    RECORD(99, 4370);
    AT(98, u8 kind);
};

union MSG_REQUEST_PVPGROUPINFO {
    RECORD(25, 4375);
    AT(16, u8 kind, division, group, bag, filler20[4], session);
};

union MSG_REQUEST_PVPPRELIMRIVAL {
    RECORD(24, 4377);
    AT(16, u8 kind);
};
