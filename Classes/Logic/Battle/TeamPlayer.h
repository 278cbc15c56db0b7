// What a member of a team brings into the team's defence.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/Player_Profile.h"

struct WIRE TeamHero {
    HeroBonus skin;
    u16 baseId, talent;
    std::array<u16, 4> runes;
    u16 topLevel;
    u8 id, level, skillLevel, inscriptionLevel, fateLevel, protectorLevel;  // id 0: no hero
    u16 soulSkill;
    u8 soulLevel, filler;
};
static_assert(sizeof(TeamHero) == 52);

struct WIRE TeamPet {
    u32 skillExp;
    u16 baseId, level, hero, filler;  // baseId 0: no pet
    u8 superPetGrade, campStarLevel;  // campStarLevel: that of the pet's hero
    u16 talent;
    SUPER_PET_ATTR_INFO superPetAttributes;
    std::array<u32, 4> add;
};
static_assert(sizeof(TeamPet) == 40);

union TeamPlayer {
    struct WIRE Place {
        u8 x, y, baseId;  // x and y: on the member's own square, before it is turned
    };
    struct WIRE Binding {
        std::array<u8, 3> levels;
        u8 isSet, heroes[3];  // isSet: how many heroes
    };
    struct WIRE Level {
        u8 baseId, level;
    };
    RECORD(1000, 2704, 2726);
    AT(16, i64 user; std::array<char, 32> name; u8 area, nobility, state);  // state 1: the member is here
    AT(60, u8 turns, count);                                                // turns: quarter turns of the square
    LIST(62, Place, 100, buildings, count);
    ROWS(364, TeamHero, 6, heroes, 6);   // one for each hero post
    ROWS(676, Binding, 9, bindings, 9);  // one for each tower
    ROWS(739, Level, 6, levels, 6);
    AT(752, HeadInfo avatar);
    ROWS(760, TeamPet, 6, pets, 6);
};

// Where a member's buildings stand.
struct TeamLayout {
    struct Cell {
        u8 x, y;
    };
    std::array<Cell, 100> cells;
};
