#include "Classes/Net/NetCenter/BattleHero.h"

#include "Classes/Logic/GameObjectManager.h"
#include "Classes/Logic/Hero.h"

static void givePet(Hero* hero, const MSG_BATTLE_HERO_INFO& record) {
    constexpr int FirstPet = 1000;
    Hero* pet = hero->pet ? hero->pet : GameObjectManager::m_pThis->Create<Hero>(record.pet);
    if (!pet) return;
    pet->isPet = true;
    pet->SetTalentID(record.petTalent);
    pet->id = record.id + FirstPet;
    pet->level = record.petLevel;
    pet->SetSkillLvl(record.petSkillLevel);
    const SUPER_PET_ATTR_INFO attributes = record.superPetAttributes;
    pet->SetSuperPetAttr(record.superPetGrade, &attributes);
    const auto add = record.petAdd;
    pet->SetPetAttrAdd(add.data());
    hero->SetPetInfo(pet);
}

Hero* BattleHeroToHeroEx(const MSG_BATTLE_HERO_INFO& record, Hero* hero) {
    if (!hero) hero = GameObjectManager::m_pThis->Create<Hero>(record.baseId);
    if (!hero) return nullptr;
    hero->id = record.id;
    hero->level = record.level;
    hero->SetSkillLvl(record.skillLevel);
    hero->SetTalentID(record.talent);
    const auto runes = record.runes;
    hero->SetPosyInfo(record.inscriptionLevel, runes.data());
    hero->SetFateLvl(record.fateLevel);
    hero->SetSoulArmsInCampDungeon(record.soulArms);
    hero->SetCampStarLv(record.campStarLevel);
    hero->SetTopLevel(record.topLevel);
    hero->SetProtectorLv(record.protectorLevel);
    if (record.site) hero->SetSiteData(Site_Base, record.site);
    if (record.pet) givePet(hero, record);
    hero->ClearAttrAdd();
    const HeroBonus skin = record.skin;
    hero->SetHeroSkinAttrAdd(skin.data());
    return hero;
}

Hero* BattleHeroToHero(const MSG_BATTLE_HERO_INFO& record) { return BattleHeroToHeroEx(record, nullptr); }
