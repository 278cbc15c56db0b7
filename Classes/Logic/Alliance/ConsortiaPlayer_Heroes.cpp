// The heroes of the alliance's city.
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroPromotionFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroRecruitFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroSiteFrame.h"

static void fill(Hero* hero, const MSG_RESP_GUILD_HERO_INFO_TEMP& entry) {
    hero->SetExp(entry.exp);
    hero->SetSkillExp(entry.skillExp);
    hero->allianceStar = entry.star;
    hero->SetTalentID(entry.talent);
    hero->talentId2 = entry.talent2;
}

Hero* ConsortiaPlayer::_createHero(const MSG_RESP_GUILD_HERO_INFO_TEMP& entry) {
    // An id that the tables don't know becomes UnknownHero, so the server's entry still gets a
    // hero in the list.
    auto* hero =
        GameObjectManager::m_pThis->Create<Hero>(StaticDB::GetHeroInfo(entry.baseId) ? entry.baseId : UnknownHero);
    if (!hero) return nullptr;
    hero->id = entry.id;
    fill(hero, entry);
    // A former hero with this id is removed first. Writing over the list's entry would only
    // replace the pointer.
    RemoveHeroByID(entry.id);
    GetHeroList()[entry.id] = hero;
    return hero;
}

// A known hero is changed in place, so pointers to him stay good. His base id is set as well,
// since it can differ from the one he had. An unknown hero is created, and if that fails no screen
// is refreshed.
void ConsortiaPlayer::UpdateGuildHero(const MSG_RESP_GUILD_HERO_INFO_TEMP& entry) {
    if (GameLogic::m_pThis->GetState() != State_AllianceDomain) return;
    if (Hero* hero = GetHeroById(entry.id)) {
        hero->SetBaseID(entry.baseId);
        fill(hero, entry);
    } else if (!_createHero(entry)) {
        return;
    }
    if (auto* heroes = CD_HeroFrame::m_pThis.Shown()) heroes->Refresh();
    if (auto* recruits = CD_HeroRecruitFrame::m_pThis.Shown()) recruits->Refresh();
    if (auto* promotion = CD_HeroPromotionFrame::m_pThis.Shown()) promotion->RespUpgradeHeroStar();
}

// ---- the alliance hero's promotion

static const GuildDonateHeroStarConfig* promotionOf(Hero* hero) {
    // Null stands for a hero who isn't ready as well as for a level without an entry, so the two
    // methods below answer false in both cases.
    const bool isReady = hero && hero->IsCanPromotionOnly();
    return isReady ? StaticDB_Consortia::GetGuildDonateHeroStarConfig(u16(hero->level)) : nullptr;
}

bool ConsortiaPlayer::IsCanPromotion(Hero* hero) const {
    const auto* promotion = promotionOf(hero);
    // The counterpart of IsCanDonateStar. If 20 stars are needed, a hero with 19 can still be
    // given stars and one with 20 can be promoted, so both are never true together.
    return promotion && u32(hero->allianceStar) >= promotion->NeedExp;
}

bool ConsortiaPlayer::IsCanDonateStar(Hero* hero) const {
    const auto* promotion = promotionOf(hero);
    return promotion && u32(hero->allianceStar) < promotion->NeedExp;
}

bool ConsortiaPlayer::IsCanDonateExp(Hero* hero) const {
    return hero && hero->info && hero->level < hero->info->MaxLvl;
}

bool ConsortiaPlayer::IsExpFull(Hero* hero) const {
    // Only a hero without a further form is full. One at his highest level who still has a next
    // form gets false here and from IsCanDonateExp too: he has to be promoted first.
    return hero && hero->info && !hero->info->NextID && hero->level >= hero->info->MaxLvl;
}

bool ConsortiaPlayer::IsSkillExpFull(Hero* hero) const {
    return hero && hero->skillLevel >= StaticDB_Consortia::GetSkillLevels();
}

bool ConsortiaPlayer::IsHaveHeroByBaseID(u16 baseId) {
    const T_HeroInfo* asked = StaticDB::GetHeroInfo(baseId);
    // Forms of one hero share the same Mark, so the base ids themselves needn't match. An unknown
    // base id gives false.
    return asked && std::ranges::any_of(GetHeroList(), [&](const auto& entry) {
               return entry.second->info && entry.second->info->Mark == asked->Mark;
           });
}

// ---- the building where a hero stands

void ConsortiaPlayer::MyRequestSetGuildHeroBase(int building, int id) {
    constexpr int Nobody = -1;
    const Hero* hero = GetHeroById(id);
    // An id that belongs to no hero asks the server to empty the building. For a hero who already
    // stands at some building nothing is sent.
    if (!hero)
        RequestSetGuildHeroBase(building, Nobody);
    else if (!hero->GetHeroSiteID())
        RequestSetGuildHeroBase(building, id);
}

void ConsortiaPlayer::RespSetGuildHeroBase(int id, int hero, bool isLast) {
    if (GameLogic::m_pThis->GetState() != State_AllianceDomain || !IsLoaded()) return;
    Building* building = GetBuilding(id);
    // When the server names nobody, the hero is null, and that is what gets bound.
    if (building) _bindHeroBase(building, GetHeroById(hero));
    // The screen and the place on the map wait for the last message of a series.
    if (!isLast) return;
    if (auto* site = CD_HeroSiteFrame::m_pThis.Shown()) site->Refresh();
    if (building) SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map)->UpdateHeroSiteSpace(building);
}
