// The report of a battle in the War of Alliances, which the client replays.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"

void RequestGVGBattleReportInfo(u32 report);

// A hero in the War of Alliances.
struct WIRE GVGHero {
    u8 place, isDead;
    u16 strength, id, baseId, talent, topLevel;
    u8 filler12[4];
    u8 fateLevel, filler17, campStarLevel, superPetGrade;
    u8 level, skillLevel, protectorLevel, inscriptionLevel;
    u8 petSkillLevel, petLevel;
    u16 petTalent, pet, soulArms;  // pet: its kind; 0: the hero has none
    std::array<u16, 4> runes;
    SUPER_PET_ATTR_INFO superPetAttributes;
    std::array<i32, 7> add;
    u32 protectorValue;
    std::array<u32, 4> petAdd;
};
static_assert(sizeof(GVGHero) == 96);

union MSG_RESP_GVG_BATTLE_REPORT_INFO {  // one side of the battle
    RECORD(640, 4355);
    AT(4, u32 seed);
    AT(16, i64 opponent);
    AT(633, u8 userDefends, count);
    AT(637, u8 spellAoeLine, attacks, isLast);
    LIST(56, GVGHero, 6, heroes, count);
};

union MSG_REQUEST_GVGBATTLEREPORTINFO {
    RECORD(20, 4354);
    AT(8, u64 me; u32 report);
};
