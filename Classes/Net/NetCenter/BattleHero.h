// A hero of a player's line-up, as most game modes' messages describe him.
#pragma once
#include "Classes/Logic/Hero/Hero.h"

// Sets what the hero records of all modes have in common.
template <class Record>
void SetHeroData(Hero& hero, const Record& record) {
    hero.id = record.id;
    hero.level = record.level;
    hero.SetSkillLvl(record.skillLevel);
    hero.SetTalentID(record.talent);
    hero.SetPosyInfo(record.inscriptionLevel, std::array(record.runes).data());
    hero.SetFateLvl(record.fateLevel);
    hero.SetProtectorLv(record.protectorLevel);
    hero.SetTopLevel(record.topLevel);
}
Hero* MakePet(const Hero& master, u16 baseId, int level);  // the master's own pet if he has it; null: no such pet

Hero* BattleHeroToHero(const MSG_BATTLE_HERO_INFO& record);                // with his pet; null: there is no such hero
Hero* BattleHeroToHeroEx(const MSG_BATTLE_HERO_INFO& record, Hero* hero);  // hero null: makes a new one
