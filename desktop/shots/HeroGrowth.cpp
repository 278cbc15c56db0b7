/*
 * Stages pictures of the windows for raising a hero. Most entries reshape the player's first hero
 * with grown and pass it to show, where the kind of upgrade and the hero's level pick what is
 * seen. They all work on that same hero object, so each entry sets the look and level it needs
 * rather than relying on what came before.
 */
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroPromotionFrame.h"
#include "Classes/UI/Hero/HeroQuickUpInfoFrame.h"
#include "Classes/UI/Hero/HeroQuickUpTipFrame.h"
#include "Classes/UI/Hero/HeroSkillAlertFrame.h"
#include "Classes/UI/Hero/HeroSkillInfoAlertFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "desktop/studio/Shots.h"

// The first hero with another look and level.
static Hero* grown(u16 base, int level, int topLevel = 0, int topExp = 0) {
    // Without any hero to reshape, need stops here, before the pointer is used.
    Hero* hero = shots::need(my<Player_Hero>()->GetFirstHero());
    hero->SetBaseID(base);
    // The table is asked for the entry of the level below, so level 5 reads entry 4 and level 200
    // reads entry 199. Level must be at least 1, since 0 would wrap to 255 in the u8.
    hero->SetExp(int(StaticDB::GetHeroUpgradeExp(base, u8(level - 1))));
    // Written even at their default of 0, so values the hero held before are replaced.
    hero->topLevel = u16(topLevel);
    hero->topExp = topExp;
    return hero;
}

static void show(Hero* hero, E_HeroUpgrade kind) { HeroUpgradeFrame::m_pThis->Show(hero, kind, false); }

// s_needs is passed by address, so it is static and outlives the function that shows it.
static const std::vector<ResItemEx> s_needs{{26, 12'000}, {1, 6000}, {4, 300}, {13, 12}}, s_surplus{{26, 400}};

static const Shot s_shots[] = {
    {"HeroUpgradeFrame", [] { show(grown(11, 5), Upgrade_Level); }},
    {"HeroExpUpgradeSubFrame", [] { show(grown(11, 5), Upgrade_Level); }},
    {"HeroNewPromotionSubFrame", [] { show(grown(11, 20), Upgrade_Level); }},
    {"HeroNewAwakeSubFrame", [] { show(grown(13, 60), Upgrade_Awake); }},
    {"HeroSkillExpUpgradeSubFrame", [] { show(grown(11, 5), Upgrade_Skill); }},
    {"HeroSkillHeroUpgradeSubFrame", [] { show(grown(11, 5), Upgrade_SkillByHeroes); }},
    {"HeroQuickUpSubFrame", [] { show(grown(11, 5), Upgrade_Quick); }},
    {"HeroTopLevelExpSubFrame", [] { show(grown(17, 200, 3, 500), Upgrade_Level); }},
    {"HeroTopLevelSubFrame", [] { show(grown(17, 200, 3, 8000), Upgrade_Level); }},
    {"HeroTopLevelQuickUpSubFrame", [] { show(grown(17, 200, 3, 500), Upgrade_Quick); }},
    {"HeroQuickUpInfoFrame", [] { HeroQuickUpInfoFrame::m_pThis->Show(&s_needs, nullptr); }},
    {"HeroQuickUpTipFrame", [] { HeroQuickUpTipFrame::m_pThis->Show(s_surplus, {}); }},
    {"HeroPromotionFrame", [] { HeroPromotionFrame::m_pThis->Show(grown(11, 20)); }},
    {"HeroSkillSubFrame", [] { HeroMainFrame::m_pThis->Show(grown(11, 5), Refresh_Skill, MainTab_Basics); }},
    {"HeroSkillAlertFrame", [] { HeroSkillAlertFrame::m_pThis->Show(1, 1, 5, false); }},
    {"HeroSkillInfoAlertFrame", [] { HeroSkillInfoAlertFrame::m_pThis->ShowSkill(grown(11, 5)->GetSkillId(), false); }},
};
