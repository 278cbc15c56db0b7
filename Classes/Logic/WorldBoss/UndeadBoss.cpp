/*
 * Turns the boss record held by WorldBossMgr into a plain GuildBossHero for battles or a
 * short-lived Hero object for a callback. Nothing is cached: each function reads the record anew,
 * and a heroId of zero means that no boss is called.
 */
#include "Classes/Logic/WorldBoss/UndeadBoss.h"

#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"

static WB_UndeadBoss boss() { return WorldBossMgr::m_pThis->GetSelf().boss; }

bool UndeadBoss::IsCalled() { return boss().heroId; }

// Doesn't check for a called boss: without one, baseId is zero, so ask IsCalled() first.
GuildBossHero UndeadBoss::Fighter() {
    const WB_UndeadBoss called = boss();
    const engine::Point place = WorldBossMgr::m_pThis->GetUndeadBossPos();
    GuildBossHero fighter{};
    fighter.id = 1;
    fighter.baseId = called.heroId;
    fighter.talent = called.talentId;
    fighter.level = called.level;
    fighter.skillLevel = called.skillLevel;
    fighter.soulArms = called.soulArmsId;
    fighter.runes = called.runeIds;
    fighter.soulArmsValues = called.soulArmsValues;
    fighter.x = u32(place.x);
    fighter.y = u32(place.y);
    return fighter;
}

void UndeadBoss::Visit(const std::function<void(Hero& boss)>& visit) {
    const WB_UndeadBoss called = boss();
    auto* hero = called.heroId ? GameObjectManager::m_pThis->Create<Hero>(called.heroId) : nullptr;
    if (!hero) return;
    // These values are set before the visit, so the callback sees the called boss rather than a
    // newly created hero.
    hero->level = called.level;
    hero->SetTopLevel(called.topLevel);
    hero->SetSkillLvl(called.skillLevel);
    hero->SetTalentID(called.talentId);
    visit(*hero);
    GameObjectManager::m_pThis->DestoryObject(hero);
}
