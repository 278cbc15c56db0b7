// Battle for two against the server's dungeon: the room, and the rounds in which both clients keep in step.
#pragma once
#include "Classes/Net/NetCenter/TeamDungeonHandler.h"

// ---- the room. Line-up and spell are those that the player has chosen for it.

void MultiPve_RequestJoinBattleRoom(int room, bool fromInvitation);  // room 0: the server finds a partner
void MultiPve_RequestCreateRoom();
void MultiPve_RequestChangeLine();
void MultiPve_RequestRoomBattleExit();
void MultiPve_RequestRoomBattleReady(int ready);
void MultiPve_RequestPleaseReady();
void MultiPve_RequestKick(i64 user);
void MultiPve_RequestInviteFriend(int room, i64 user, const std::string& name, int power, int fromAlliance);
void MultiPve_RequsetRoomRestart();

union MSG_RESP_MPVE_JOIN {
    RECORD(20, 4101);
    AT(4, u8 result, isLeader);
    AT(8, i64 user; i32 room);
};

union MSG_RESP_MPVE_CREATE_ROOM {
    RECORD(20, 4142);
    AT(4, u8 result, isLeader);
    AT(16, i32 room);
};

union MSG_RESP_MPVE_INVITE_FRD {
    RECORD(28, 4122);
    AT(4, u8 result);
    AT(16, i64 user);
};

union MSG_RESP_MPVE_OTHER_JOIN {
    RECORD(60, 4102);
    AT(16, i64 user; i32 power);
    TEXT(28, 32, name);
};

union MSG_RESP_MPVE_BATTLE_START_FAILED {
    RECORD(20, 4112);
    AT(16, u32 reason);
};

union MSG_RESP_MPVE_REWARD_TIMES {
    RECORD(8, 4139);
    AT(4, i32 used);
};

union MSG_RESP_MPVE_READY {
    RECORD(26, 4107);
    AT(16, i64 user; u8 result, isReady);
};

union MSG_RESP_MPVE_CHANGE_LINE {
    RECORD(24, 4144);
    AT(16, i32 user, power);  // user: the low half of the player's id
};

union MSG_RESP_MPVE_ROOM_RESTART {
    RECORD(20, 4148);
    AT(4, u8 result, isLeader);
    AT(8, i64 user; i32 room);
};

union MSG_REQUEST_MPVE_JOIN {
    RECORD(34, 4100);
    AT(8, i32 room; u16 magic);
    ROWS(14, u16, 10, heroes, 10);
};

union MSG_REQUEST_MPVE_CREATE_ROOM {
    RECORD(38, 4141);
    AT(8, u64 me; u16 magic);
    ROWS(18, u16, 10, heroes, 10);
};

union MSG_REQUEST_MPVE_CHANGE_LINE {
    RECORD(30, 4143);
    AT(8, u16 magic);
    ROWS(10, u16, 10, heroes, 10);
};

union MSG_REQUEST_MPVE_ROOM_RESTART {
    RECORD(56, 4147);
    AT(8, u64 me; i32 room; u16 magic; u8 filler22[26]; i64 partner);  // partner 0: has left
    ROWS(22, u16, 13, heroes, 13);
};

union MSG_REQUEST_MPVE_READY {
    RECORD(17, 4106);
    AT(8, u64 me; u8 isReady);
};

union MSG_REQUEST_MPVE_KICK {
    RECORD(24, 4108);
    AT(8, u64 me; i64 user);
};

union MSG_REQUEST_MPVE_INVITE_FRIEND {
    RECORD(65, 4121);
    AT(8, u64 me; i64 user; u8 filler24[32]; i32 room, power; u8 fromAlliance);
    TEXT(24, 32, name);
};

// ---- the battle

struct WIRE BattleOperationPlace {
    enum Kind : u8 { Hero = 4, Spell = 5 };
    u16 frame;  // in requests the frame of the order, in answers the frame in which it is carried out
    u8 filler2[6];
    i64 user;
    i32 hp;            // hit points that a hero has left from an earlier round
    u16 object, x, y;  // object: a hero's number, or a spell; x, y: on the map
    u8 kind, filler27[5];
};
static_assert(sizeof(BattleOperationPlace) == 32);

struct WIRE PveTeamTower {
    std::array<u8, 3> byType;    // byType: bonuses from the tower's heroes
    u8 x, y, baseId, level, id;  // level: counts from 0
};
static_assert(sizeof(PveTeamTower) == 8);

struct WIRE PveTeamHeroBase {
    u8 x, y, baseId, level, id;
};

struct WIRE PveTeamHero {
    u8 id, site;
    u16 baseId, level, skillLevel, talent;
    u8 runeCount, filler11;
    std::array<u16, 4> runes;
    u8 filler20[2];
    EctypeSoulArms arms;
    u16 pet, petLevel;  // pet 0: none
    u32 petSkillExp;
};
static_assert(sizeof(PveTeamHero) == 52);

struct WIRE MultiPveReward {
    u16 count, id;
    u8 kind, frame;  // frame 1: the better frame
};

union MSG_REQUEST_MPVE_PLACE_OBJECT {
    RECORD(56, 4126);
    AT(8, u64 me; u8 count);
    LIST(24, BattleOperationPlace, 1, places, count);
};

union MSG_REQUEST_MPVE_QUICK_CHAT {
    RECORD(24, 4136);
    AT(8, u64 me; u8 kind, filler17[3]; i32 value);
};

void MultiPve_RequestReward();
void MultiPve_RequestBattleStart();
void MultiPve_RequestBattlePlaceObject(const BattleOperationPlace& place);
void MultiPve_RequestQuickChat(int kind, int value);  // kind 0: a picture, 1: a text

union MSG_RESP_MPVE_INFO {
    RECORD(32, 4131);
    AT(16, u32 seed; u8 round, filler; u16 map, heroBonusA, heroBonusB, buildingBonusA, buildingBonusB);
};

template <class Entry, int Room>
union MultiPveList {
    RECORD(1024, 4133, 4134, 4135);
    AT(19, u8 count);
    LIST(20, Entry, Room, entries, count);
};
using MSG_RESP_MPVE_DUNGEON_TOWERS = MultiPveList<PveTeamTower, 125>;
using MSG_RESP_MPVE_DUNGEON_BASES = MultiPveList<PveTeamHeroBase, 200>;
using MSG_RESP_MPVE_DUNGEON_HEROS = MultiPveList<PveTeamHero, 19>;

union MSG_RESP_MPVE_PLAYER_MAGIC {
    RECORD(32, 4113);
    AT(16, std::array<i32, 2> users, magics);  // users: the low halves of their ids
};

union MSG_RESP_MPVE_HERO {
    RECORD(976, 4114);
    ROWS(16, RoomPlayerHero, 20, heroes, 20);
};

union MSG_RESP_MPVE_SOULARMS {
    RECORD(832, 4115);
    AT(16, u8 count);
    LIST(32, RoomPlayerArms, 20, arms, count);
};

union MSG_RESP_MPVE_PET {
    RECORD(992, 4116);
    AT(16, u8 count);
    LIST(32, RoomPlayerPet, 20, pets, count);
};

union MSG_RESP_MPVE_HEROADDATTR {
    RECORD(824, 4117);
    AT(16, u8 count);
    LIST(24, RoomPlayerHeroAddAttr, 20, additions, count);
};

union MSG_RESP_MPVE_HERO_STATE {
    RECORD(48, 4166);
    AT(16, u16 count; std::array<u16, 10> heroes; std::array<u8, 10> states);
};

union MSG_RESP_MPVE_PLACE_OBJECT {
    RECORD(1016, 4127);
    AT(16, u8 count);
    LIST(24, BattleOperationPlace, 31, places, count);
};

union MSG_RESP_MPVE_REWARD_LIST {
    RECORD(54, 4118);
    static constexpr int Room = 6;
    AT(16, i16 count);
    LIST(18, MultiPveReward, Room, rewards, count);
};

union MSG_RESP_MPVE_LEAVE {
    RECORD(25, 4103, 4109);
    AT(16, i64 user; u8 isForGood);
};

union MSG_RESP_MPVE_REWARD {
    RECORD(5, 4120);
    AT(4, i8 reward);
};

union MSG_RESP_MPVE_STEP {
    RECORD(20, 4128);
    AT(18, u16 frame);
};

union MSG_RESP_MPVE_BATTLE_END {
    enum : u8 { Lost1 = 1, Lost2 = 2 };  // higher values: the round is won
    RECORD(18, 4129);
    AT(16, u8 kind, detail);
};

union MSG_RESP_MPVE_QUICK_CHAT {
    RECORD(29, 4137);
    AT(16, i64 user; i32 value; u8 kind);
};
