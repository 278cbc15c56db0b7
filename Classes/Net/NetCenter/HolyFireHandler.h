#pragma once
#include "Classes/Net/NetCenter/BattleHero.h"

void RequsetFlameInfoNew(int kind, int first, int second);  // kind 0: the overview

union MSG_REQUEST_FLAME_PLUNDER_BATTLE {
    static constexpr size_t Room = 7;
    RECORD(676);
    AT(8, i64 user, target; u8 count, isThird);
    AT(32, std::array<MSG_BATTLE_HERO_INFO, Room> heroes);  // only their ids
};
void RequestFlamePlunderBattle(MSG_REQUEST_FLAME_PLUNDER_BATTLE& request);

union MSG_RESP_FLAME_PLUNDER_BATTLE {
    RECORD(1024);
    AT(4, i32 report);
    AT(8, i64 team);
    AT(16, i64 target);        // a level of the fire, or who is plundered
    AT(30, u8 result, count);  // 0: the battle begins
    AT(32, u8 kind);
    static constexpr u8 Player = 1;  // is plundered
    AT(40, std::array<u32, 2> buffs);
    LIST(48, MSG_BATTLE_HERO_INFO, 10, heroes, count);
};

// Who guards it
union MSG_RESP_FLAME_HERO_INFO {
    RECORD(1024);
    AT(6, u8 count, purpose);
    LIST(224, MSG_BATTLE_HERO_INFO, 8, heroes, count);
};

// A duel of two heroes: the user's own one, and what is known of the other.
union MSG_RESP_FLAME_DEFEND {
    RECORD(132);
    AT(16, i32 ownHero);
    AT(24, i64 owner; i32 id; u16 baseId, level, skillLevel, talent; u8 superPetGrade, inscriptionLevel;
       std::array<u16, 4> runes; u8 filler54, campStarLevel);
    AT(60, u32 petSkillExp; u16 pet, petLevel; EctypeSoulArms soulArms; u8 fateLevel, protectorLevel; u16 topLevel;
       SUPER_PET_ATTR_INFO superPetAttributes; u16 filler102; HeroBonus skin);
};
