#pragma once
#include "Classes/Logic/Hero/HeroEvents.h"

// What has happened to a hero. HeroEffectTold tells it to the screens that show the hero.
enum HeroEffect : u16 {
    Effect_Card = 1,  // the hero's card lights up, and the hero's window is filled anew
    Effect_Level = 2,
    Effect_Skill = 3,
    Effect_TalentRefreshed = 4,
    Effect_TalentKept = 5,
    Effect_Awake = 6,
    Effect_TopLevel = 7,
    Effect_EquipLevel = 8,  // these four are about the piece that lies in the forge
    Effect_EquipStar = 9,
    Effect_EquipMade = 11,
    Effect_SoulArmsActivated = 12,
    Effect_SoulArms = 13,  // the soul arm has arrived at the hero, or its skill was drawn anew
    Effect_SoulArmsLevel = 14,
    Effect_SoulArmsPoints = 15,
    Effect_Soul = 16,
    Effect_Skin = 17,
    Effect_Training = 23,
    Effect_CampTooLow = 24,
    Effect_EquipRefined = 26,
    Effect_SoulArmsSkillKept = 27,
};

inline void TellHeroEffect(HeroEffect effect) { NC::Notify(HeroEffectTold, u16(effect)); }
