// Dungeons that a team attacks: the team's room, and the battle that follows.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "battle/EctypeBuilding.h"

// ---- these with a line-up take the player's present one
void RequestCreateRoom(int dungeon, bool again);
void RequestJoinRoom(int dungeon);
void RequestTeamDungeonAgreeInvite(int room, int dungeon);
void RequestCancelJoinRoom();
void RequesetRoomPlayerLineup(i64 user);
void RequestTeamDungeonChangePos(int position);
void RequestTeamDungeonExitRoom();
void RequestRoomKickPlayer(i64 user);
void RequestTeamDungeonRoomReady();
void RequestTeamDungeonInfo();

// ---- the room

union MSG_RESP_ROOM_CREATE_ROOM {
    RECORD(32, 2613);
    AT(4, u8 result, isAgain);
    AT(16, i32 room; u8 team, position; u16 dungeon, hero, value; u32 power);
};

union MSG_RESP_ROOM_JOIN_ROOM {
    RECORD(17, 2601);
    AT(4, u8 result, waiting);
    AT(16, u8 marked);
};

union MSG_RESP_ROOM_ENTER_ROOM {
    // Each member takes 56 bytes, so four of them fill bytes 40 to 263 and the dungeon follows at
    // 264.
    struct WIRE Member {
        i64 user;
        u8 team, position, state;  // state 1: present
        std::array<char, 33> name;
        u16 hero, value;
        u32 power;
        HeadInfo head;
    };
    RECORD(266, 2603);
    AT(16, i32 room);
    AT(24, i64 master; u8 count);
    LIST(40, Member, 4, members, count);
    AT(264, u16 dungeon);
};
static_assert(sizeof(MSG_RESP_ROOM_ENTER_ROOM::Member) == 56);

union MSG_RESP_ROOM_PLAYER_LINEUP {
    // A filler's number is its offset in the struct: filler11 covers bytes 11 to 27, which puts
    // pet at 28. Resizing one filler moves every field after it, and the assertion on the size
    // doesn't notice if another filler makes up for it.
    struct WIRE Fighter {
        u32 power;
        u16 hero;
        u8 filler6[4], cell, filler11[17];
        u16 pet;
        u8 filler30[90];
    };
    RECORD(1024, 2605);
    AT(4, u8 result);
    AT(16, i64 user; u8 count);
    LIST(36, Fighter, 8, fighters, count);
};
static_assert(sizeof(MSG_RESP_ROOM_PLAYER_LINEUP::Fighter) == 120);

union MSG_RESP_ROOM_CHANGE_LINEUP {
    RECORD(36, 2607);
    AT(4, u8 result);
    AT(16, i64 user; u8 team, filler25; u16 hero, value, filler30; u32 power);
};

union MSG_RESP_ROOM_CHANGE_POSITION {
    RECORD(25, 2609);
    AT(16, i64 user; u8 position);
};

union MSG_RESP_ROOM_EXIT_ROOM {
    RECORD(32, 2611);
    // The reason starts at 28, not right after the user, so bytes 24 to 27 stay unnamed.
    AT(16, i64 user);
    AT(28, u32 reason);
};

union MSG_RESP_ROOM_AGREE_INVITE {
    RECORD(22, 2618);
    AT(4, u8 result);
    AT(16, i32 invitation; u16 dungeon);
};

union MSG_RESP_ROOM_READY {
    RECORD(17, 2622);
    AT(16, u8 seconds);
};

// ---- the battle, in this order: the last one begins it. Its soldiers come as the campaign's do.

union MSG_RESP_ROOM_DUNGEON_BUILDING {
    RECORD(1024, 2626);
    AT(4, u8 hasStock, count);
    LIST(8, EctypeBuilding, 84, buildings, count);
};

union MSG_RESP_ROOM_DUNGEON_HERO {
    // Ten bytes each: 101 defenders end at 6 + 101 * 10 = 1016, and one more would pass the
    // record's 1024.
    struct WIRE Defender {
        u8 id, filler;
        u16 baseId;
        u8 level, skillLevel;  // skillLevel: counts from 0
        u16 talent, site;
    };
    RECORD(1024, 2628);
    AT(4, u8 count);
    LIST(6, Defender, 101, heroes, count);
};

// Pets, soul arms and bonuses of heroes from several players. The heroes get new numbers for each battle.
struct WIRE RoomPlayerPet {
    u32 skillExp;
    u16 baseId, level, hero, filler, talent;
    u8 grade, filler15;
    SUPER_PET_ATTR_INFO attributes;
    std::array<u32, 4> add;
    u8 filler40[8];
};
static_assert(sizeof(RoomPlayerPet) == 48);

// The filler's name puts hero at 22, behind 22 bytes of soul arms, and makes an entry 40 bytes
// long. Twenty entries from byte 40 then end at 840, the size of the record.
struct WIRE RoomPlayerArms {
    EctypeSoulArms arms;
    u16 hero;
    u8 filler24[16];
};

// The bonus starts at byte 12, after the user and the hero's number. Twenty entries of 40 bytes
// from byte 32 end at 832.
struct WIRE RoomPlayerHeroAddAttr {
    i64 user;
    u16 hero, filler;
    HeroBonus add;
};
static_assert(sizeof(RoomPlayerHeroAddAttr) == 40);

union MSG_RESP_ROOM_DUNGEON_PET_INFO {
    RECORD(1000, 2638);
    AT(24, u8 count);
    LIST(40, RoomPlayerPet, 20, pets, count);
};

union MSG_RESP_ROOM_DUNGEON_SOULARMS_INFO {
    RECORD(840, 2639);
    AT(24, u8 count);
    LIST(40, RoomPlayerArms, 20, arms, count);
};

union MSG_RESP_ROOM_DUNGEON_HEROADDATTR_INFO {
    RECORD(832, 2644);
    AT(24, u8 count);
    LIST(32, RoomPlayerHeroAddAttr, 20, additions, count);
};

// A hero in a battle of several players. `id` is his number in this battle alone.
struct WIRE RoomPlayerHero {
    i64 user;
    u16 id, filler10, baseId, level;
    u32 skillExp;
    u16 talent;
    u8 runeCount, campStarLevel;
    std::array<u16, 4> runes;
    u8 filler32, fateLevel, protectorLevel, filler35;
    i32 x, y;  // on the map, in modes that fix the heroes' places
    u16 topLevel;
    u8 filler46[2];
};
static_assert(sizeof(RoomPlayerHero) == 48);

union MSG_RESP_ROOM_DUNGEON_INFO {
    RECORD(992, 2625);
    AT(4, u8 result);
    AT(16, u16 dungeon);
    AT(24, u8 count);
    LIST(32, RoomPlayerHero, 20, heroes, count);
};

// What a request tells about one hero of the line-up. The fillers are zero by default, so team()
// needs to name just hero and position, in this order, as designated initializers must follow the
// declaration. The position lies at byte 18, after 4 + 14 bytes.
struct WIRE RoomFighter {
    i32 hero;
    u8 filler[14] = {}, position, filler2[101] = {};
};
static_assert(sizeof(RoomFighter) == 120);

union MSG_REQUEST_CREATEROOM {
    RECORD(784, 2612);
    // filler52 spans the same bytes as the list below: six fighters take 6 * 120 = 720 bytes, and
    // 4 more bring `again` to 776. A change of the list's capacity or of RoomFighter's size has to
    // change the 724 too.
    AT(8, u64 me; u8 filler16[32]; u16 dungeon; u8 filler50, count, filler52[724], again);
    LIST(52, RoomFighter, 6, team, count);
};

union MSG_REQUEST_JOINROOM {
    RECORD(776, 2600);
    AT(8, u64 me; u8 filler16[32]; u16 dungeon; u8 filler50, count);
    LIST(52, RoomFighter, 6, team, count);
};

union MSG_REQUEST_TEAMDUNGEONAGREEINVITE {
    RECORD(780, 2617);
    // The room comes before the dungeon here, which moves the count to 55 and the fighters to 56,
    // four bytes further than in the requests to create or join.
    AT(48, i32 room; u16 dungeon; u8 filler54, count);
    LIST(56, RoomFighter, 6, team, count);
};

union MSG_REQUEST_ROOMPLAYERLINEUP {
    RECORD(24, 2604);
    AT(16, i64 user);
};

union MSG_REQUEST_TEAMDUNGEONCHANGEPOS {
    RECORD(17, 2608);
    AT(8, u64 me; u8 position);
};

union MSG_REQUEST_ROOMKICKPLAYER {
    RECORD(28, 2619);
    AT(16, i64 user);
};
