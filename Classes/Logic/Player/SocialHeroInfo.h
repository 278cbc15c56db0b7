#pragma once
#include "Classes/Net/Record.h"

class Hero;

// A hero as other players see it: shown off in a chat, or on a player's card.
struct WIRE SOCIAL_HEROINFO {
    u16 hero;
    u8 level, skillLevel;
    u16 talent;
    u8 runeState, unnamed7;
    std::array<u16, 4> runes;
    u16 soulArms;
    u8 soulArmsLevel, refineCount;  // level 0: the hero has no soul arm
    std::array<u8, 6> refines;
    u8 fateLevel, protectorLevel;
    i32 index;  // the number by which a line of a chat finds the hero
    u16 peakLevel;
    u8 unnamed34[6];
    std::array<u32, 7> skinBonus;
};
static_assert(sizeof(SOCIAL_HEROINFO) == 68);

Hero* CreateSocialHero(const SOCIAL_HEROINFO& record);  // the caller destroys the hero; null: there is no such hero
SOCIAL_HEROINFO ToSocialHero(Hero* hero);
