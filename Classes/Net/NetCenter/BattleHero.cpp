/*
 * Builds heroes, with their pets, from the line-up records of battle messages. BattleHeroToHeroEx
 * creates a hero or refills a given one, sets the data common to all modes, then the pet and the
 * skin's bonus. MakePet only prepares a pet; givePet fills it and ties it to its master.
 */
#include "Classes/Net/NetCenter/BattleHero.h"

#include "Classes/Logic/City/GameObjectManager.h"

// A baseId of 0 gives null even if the master has a pet. Master 7 gets pet 1007.
Hero* MakePet(const Hero& master, u16 baseId, int level) {
    constexpr int FirstPet = 1000;
    Hero* pet = !baseId ? nullptr : master.pet ? master.pet : GameObjectManager::m_pThis->Create<Hero>(baseId);
    if (!pet) return nullptr;
    pet->isPet = true;
    pet->id = master.id + FirstPet;
    pet->level = level;
    return pet;
}

static void givePet(Hero* hero, const MSG_BATTLE_HERO_INFO& record) {
    Hero* pet = MakePet(*hero, record.pet, record.petLevel);
    if (!pet) return;
    pet->SetTalentID(record.petTalent);
    pet->SetSkillLvl(record.petSkillLevel);
    // The setters below get pointers to copies: this one lives until the function returns, the
    // petAdd array only to the end of its statement.
    const SUPER_PET_ATTR_INFO attributes = record.superPetAttributes;
    pet->SetSuperPetAttr(record.superPetGrade, &attributes);
    pet->SetPetAttrAdd(std::array(record.petAdd).data());
    hero->SetPetInfo(pet);
}

Hero* BattleHeroToHeroEx(const MSG_BATTLE_HERO_INFO& record, Hero* hero) {
    if (!hero) hero = GameObjectManager::m_pThis->Create<Hero>(record.baseId);
    if (!hero) return nullptr;
    hero->isRecorded = true;
    SetHeroData(*hero, record);
    hero->SetSoulArmsInCampDungeon(record.soulArms);
    hero->SetCampStarLv(record.campStarLevel);
    // Site 0 leaves a passed-in hero where he was.
    if (record.site) hero->SetSiteData(Site_Base, record.site);
    givePet(hero, record);
    // Must come before the skin's bonus is set, so that a reused hero starts without earlier
    // additions.
    hero->ClearAttrAdd();
    hero->SetHeroSkinAttrAdd(HeroBonus(record.skin).data());
    return hero;
}

Hero* BattleHeroToHero(const MSG_BATTLE_HERO_INFO& record) { return BattleHeroToHeroEx(record, nullptr); }
