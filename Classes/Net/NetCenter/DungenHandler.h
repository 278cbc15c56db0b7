// The campaign, and the Stairs of the camps.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "battle/EctypeBuilding.h"

void RequestEctypeInfo(u16 dungen, bool revives);  // starts a battle
void RequestAddEctypeNum();
void RequestEctypeClean(u16 dungen, u16 sweeps);
void RequestEctypeReward(int chest);
void RequestCampDungeonInfo(u16 floor, int tower, int unnamed);  // tower: an E_CampTower
void RequestCampDungeonDayReward(int item);                      // item: multiplies the reward
void RequestUpdateCampDungeon();

// ---- how far the player has come

union MSG_RESP_PASSECTYPE {
    RECORD(1024, 1803);
    struct WIRE Passed {
        u16 dungen;
        u8 stars, filler;
    };
    AT(4, u16 count, kind);  // kind 0: the campaign
    // 252 entries of 4 bytes from byte 16 on fill the record exactly: 16 + 252 * 4 = 1024.
    LIST(16, Passed, 252, dungens, count);
};

union MSG_RESP_ADDECTYPENUM {
    RECORD(12, 1808);
    AT(4, u8 attempts);
    AT(8, u32 seconds);
};

union MSG_RESP_ECTYPE_SECTION_REWARD {
    RECORD(218, 1815);
    struct WIRE Chest {
        // A chest is known by both numbers together; MSG_RESP_ECTYPE_REWARD names the same pair.
        u16 group, stage;
    };
    AT(16, u8 count);
    LIST(18, Chest, 50, chests, count);
};

union MSG_RESP_ECTYPE_REWARD {
    RECORD(56, 1814);
    struct WIRE Reward {
        u16 kind, amount;
    };
    AT(4, u8 result, stage, count);
    AT(8, u16 group);
    LIST(12, Reward, 11, rewards, count);
};

union MSG_RESP_ECTYPE_CLEAN {
    RECORD(140, 1811);
    struct WIRE GrownHero {
        // The filler puts exp at a multiple of 4 and makes the entry 12 bytes long.
        u8 hero, filler[3];
        i32 exp, topExp;
    };
    AT(4, u8 result, count);
    AT(8, u32 dungen, heroChips);
    LIST(16, GrownHero, 10, heroes, count);
    // Lies right behind the full list, 16 + 10 * 12 = 136, so the list can't take an eleventh hero
    // without moving this field.
    AT(136, u8 sweeps);
};

// ---- the camp's towers

union MSG_RESP_UPDATE_CAMPDUNGEON {
    RECORD(52, 1822);
    AT(4, u16 nextForbidden, next, rewardCount);
    LIST(12, RewardResInfo, 5, rewards, rewardCount);
};

union MSG_RESP_CAMP_DUNGEON_DAY_REWARD {
    RECORD(46, 1824);
    AT(45, u8 result);
};

union MSG_RESP_CAMP_DUNGEON_BUILDING {
    RECORD(1024, 1818);
    AT(6, u8 kind, count);
    AT(8, u32 map);
    LIST(16, EctypeBuilding, 84, buildings, count);
};

union MSG_RESP_CAMP_DUNGEON_HERO {
    RECORD(1024, 1820);
    // Runes, fate, talent and soul arms make this 20 bytes long, against 8 for the defender in
    // MSG_RESP_ECTYPEHERO. That is why 50 heroes are the limit here and 127 there.
    struct WIRE Defender {
        u16 site, baseId;
        std::array<u16, 4> runes;
        u8 level, id, skillLevel, fateLevel;  // skillLevel: counts from 0
        u16 talent, soulArms;
    };
    AT(7, u8 count);
    LIST(8, Defender, 50, heroes, count);
};

union MSG_RESP_CAMP_DUNGEON_INFO {
    RECORD(12, 1817);
    AT(4, i32 floor, tower);  // tower: an E_CampTower
};

// ---- the opposing side of a battle: the last of these starts it

union MSG_RESP_ECTYPEBUILDING {
    RECORD(1024, 1804);
    AT(4, u16 hasStock; i16 count);
    LIST(8, EctypeBuilding, 84, buildings, count);
};

union MSG_RESP_ECTYPESOLDIER {
    // Two message ids share this layout, so a change to it affects both.
    RECORD(1024, 1805, 2627);
    struct WIRE Garrison {
        // Ties a number of soldiers of one kind and level to a building.
        u16 building, soldier, count;
        u8 level, filler;
    };
    AT(6, i16 count);
    // 8 + 127 * 8 = 1024, so the list leaves no spare bytes.
    LIST(8, Garrison, 127, garrisons, count);
};

union MSG_RESP_ECTYPEHERO {
    RECORD(1024, 1806);
    struct WIRE Defender {
        u16 site, baseId;
        u8 level, id, skillLevel, filler;  // skillLevel: counts from 0
    };
    AT(4, i32 count);
    LIST(8, Defender, 127, heroes, count);
};

union MSG_RESP_ECTYPEPET {
    RECORD(1024, 1857);
    struct WIRE Pet {
        u16 skillLevel, baseId, level, hero, filler[2];
    };
    AT(4, i32 count);
    LIST(8, Pet, 84, pets, count);
};

union MSG_RESP_CAMP_DUNGEON_PET {
    RECORD(1024, 1821);
    // The count is one byte at 7, whereas MSG_RESP_ECTYPEPET has four bytes from 4 on. The entries
    // are the same, but the two records can't stand in for each other.
    AT(7, u8 count);
    LIST(8, MSG_RESP_ECTYPEPET::Pet, 84, pets, count);
};

union MSG_RESP_ECTYPESOULARMS {
    RECORD(1024, 1860);
    AT(4, i32 count);
    LIST(8, EctypeSoulArms, 46, arms, count);
};

union MSG_RESP_ECTYPEINFO {
    RECORD(8, 1801);
    AT(4, i32 dungen);
};

union MSG_REQUEST_ECTYPEINFO {
    // A request's own fields start at byte 8, an answer's at byte 4. A request without fields,
    // such as 1807, is therefore 8 bytes long.
    RECORD(13, 1800);
    AT(8, i32 dungen; u8 revives);
};

union MSG_REQUEST_ECTYPEREWARD {
    RECORD(12, 1813);
    AT(8, i32 chest);
};

union MSG_REQUEST_CAMPDUNGEONINFO {
    RECORD(20, 1816);
    // Three numbers of 4 bytes, so the last one lies at byte 16.
    AT(8, i32 floor, tower, unnamed16);
};

union MSG_REQUEST_CAMPDUNGEONDAYREWARD {
    RECORD(12, 1823);
    AT(8, i32 item);
};

union MSG_REQUEST_ECTYPECLEAN {
    RECORD(24, 1812);
    // filler13 keeps the place of the hero list declared below, bytes 13 to 22, so that sweeps
    // lands at 23, the last of the 24 bytes. A longer list needs a longer filler.
    AT(8, i32 dungen; u8 heroCount, filler13[10], sweeps);
    LIST(13, u8, 10, heroes, heroCount);
};
