/*
 * Turns a live hero into a flat record and a record back into a hero. ToSocialHero copies the
 * levels and ids and adds the bonuses from many sources into seven sums; CreateSocialHero sets
 * those sums as the skin bonus. A rebuilt hero therefore has the totals, but not the equipment or
 * artifacts they came from.
 */
#include "Classes/Logic/Player/SocialHeroInfo.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"

Hero* CreateSocialHero(const SOCIAL_HEROINFO& record) {
    Hero* hero = GameObjectManager::m_pThis->Create<Hero>(record.hero);
    if (!hero) return nullptr;
    // Local copies let the setters take pointers to ordinary arrays instead of into the wire
    // record.
    const std::array<u16, 4> runes = record.runes;
    const std::array<u32, 7> skinBonus = record.skinBonus;
    hero->level = record.level;
    hero->SetSkillLvl(record.skillLevel);
    hero->SetTalentID(record.talent);
    hero->SetPosyInfo(record.runeState, runes.data());
    if (record.soulArmsLevel) {
        EctypeSoulArms arms{};
        arms.skill = record.soulArms;
        arms.level = record.soulArmsLevel;
        arms.refineCount = record.refineCount;
        arms.refine = record.refines;
        hero->SetSoulArmsInEctype(arms);
    }
    hero->SetFateLvl(record.fateLevel);
    hero->SetHeroSkinAttrAdd(skinBonus.data());
    hero->SetProtectorLv(record.protectorLevel);
    hero->SetTopLevel(record.peakLevel);
    return hero;
}

// Everything that is attached to the hero goes into one bonus.
SOCIAL_HEROINFO ToSocialHero(Hero* hero) {
    constexpr Hero_Attr Technology[] = {Hero_Attr(67), Hero_Attr(68)};
    // Starts all zero, so index and the refine fields stay 0 unless something below fills them.
    SOCIAL_HEROINFO record{};
    record.hero = hero->info->Id;
    record.level = u8(hero->level);
    record.skillLevel = u8(hero->skillLevel);
    record.talent = hero->talentId;
    record.runeState = hero->inscriptionLevel;
    record.runes = hero->GetPosys();
    record.soulArms = hero->soulArmsSkill;
    record.soulArmsLevel = hero->soulArmsLevel;
    // An attached soul arm overrides the level copied above and is the only source of the refine
    // values.
    if (const SoulArmsInfoNode* arms = hero->soulArms) {
        record.soulArmsLevel = arms->level;
        record.refineCount = arms->refineCount;
        record.refines = arms->refine;
    }
    record.fateLevel = hero->fateLevel;
    record.protectorLevel = hero->protectorLevel;
    record.peakLevel = hero->topLevel;
    HeroBonus bonus{};
    // Adds slot by slot; bonus is both an input and the output, so the sums build up across calls.
    const auto count = [&](const HeroBonus& source) {
        std::ranges::transform(bonus, source, bonus.begin(), std::plus{});
    };
    for (int source : {Add_Skin, Add_Nobility, Add_Artifact, Add_CampStar, Add_SuperPet}) count(hero->add[source]);
    HeroBonus more{};
    if (hero->GetRedHeroAttrAll(more.data())) count(more);
    // Cleared so that values left by the call before can't be counted again with the equipment.
    more = {};
    if (hero->GetEquipBaseAttrAll(more.data())) count(more);
    Player_SoulArms::GetSoulArmsTopAttrAdd(hero->soulArms, more.data(), true);
    count(more);
    Player_Holy::m_pThis->GetHolyAttrAll(more.data());
    count(more);
    Player_Pandora::m_pThis->GetAddAttrAll(more.data());
    count(more);
    // Attribute 67 goes into slot 0 and attribute 68 into slot 1; the other five slots get nothing
    // from technology.
    for (size_t i = 0; i < std::size(Technology); ++i) bonus[i] += hero->GetConsortiaTechPersonSkillAdd(Technology[i]);
    record.skinBonus = bonus;
    return record;
}
