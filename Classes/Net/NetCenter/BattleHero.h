// A hero of somebody's line-up, as the messages of most game modes bring him.
#pragma once
#include "Classes/Logic/Hero/Hero.h"

// What the records of all modes tell of a hero in the same words.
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
Hero* MakePet(const Hero& master, u16 baseId, int level);  // or his own one, if he has it; null: there is no such pet

Hero* BattleHeroToHero(const MSG_BATTLE_HERO_INFO& record);                // with his pet; null: there is no such hero
Hero* BattleHeroToHeroEx(const MSG_BATTLE_HERO_INFO& record, Hero* hero);  // null: a new one
