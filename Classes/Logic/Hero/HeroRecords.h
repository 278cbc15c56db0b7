// What heroes carry, as messages bring it and battles take it.
#pragma once
#include "Classes/Net/Record.h"

// HP, attack, tenacity, hit damage, dodge, accuracy, critical: the order of every bonus.
using HeroBonus = std::array<u32, 7>;

struct WIRE HeroSkinLvlInfo {
    u16 skin;
    u8 level, filler;
};

struct SUPER_PET_ATTR_INFO {
    struct Attribute {
        u8 kind, percent;
    };
    std::array<Attribute, 4> attributes;
};

struct WIRE SoulArmsInfoNode {
    u16 id;
    u8 level, plus, refineCount, markCount;
    u16 skill;
    std::array<u8, 6> refine;
    std::array<u16, 5> marks;  // marks of the heroes who can carry the soul arm
    u8 attributeLevel, refineCount2;
    std::array<u8, 4> refine2;
    u8 breach, soulLevel;
};
static_assert(sizeof(SoulArmsInfoNode) == 32);

// A soul arm lent to a hero for one battle.
struct WIRE EctypeSoulArms {
    u16 id, skill, hero;
    u8 level, refineCount;
    std::array<u8, 6> refine;
    u8 attributeLevel, refineCount2;
    std::array<u8, 4> refine2;
    u8 soulLevel, filler;
};
static_assert(sizeof(EctypeSoulArms) == 22);

// A hero as battles take it: with the sum of all bonuses, but without the hero's own attributes.
struct WIRE Kq_Hero_Data {
    i64 owner;
    u16 site, baseId, talentSkill, id, talent, skillMarker;
    u8 campStarLevel, level, skillLevel, inscriptionLevel;
    std::array<u16, 4> runes;
    u16 soulArmsSkill, filler1;
    std::array<i32, 7> add;
    u32 protectorValue, filler2;
};
static_assert(sizeof(Kq_Hero_Data) == 72);

// A hero of somebody's line-up, as the messages of most game modes bring him.
struct WIRE MSG_BATTLE_HERO_INFO {
    u16 place, site, id, baseId, talent, topLevel;
    u8 filler12[4];
    u8 fateLevel, filler17, campStarLevel, superPetGrade;
    u8 level, skillLevel, protectorLevel, inscriptionLevel;
    u8 petSkillLevel, petLevel;
    u16 pet, petTalent, soulArms;  // pet: its kind; 0: the hero has none
    std::array<u16, 4> runes;
    SUPER_PET_ATTR_INFO superPetAttributes;
    HeroBonus skin;
    std::array<u32, 4> petAdd;
};
static_assert(sizeof(MSG_BATTLE_HERO_INFO) == 92);
