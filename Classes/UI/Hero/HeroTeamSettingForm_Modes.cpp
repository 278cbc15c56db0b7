// Modes whose line-up is kept only on the device: what their button begins, and which heroes they refuse.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/System/UserOptAlertFrame.h"
#include "localdata/UserLocalData.h"

// Registration only stores the functions; the managers they use are first touched when the button
// is pressed. This kind doesn't ask first, so the line-up is already saved when CheckChallenge
// runs.
static const HeroPickMode s_worldBoss(
    ULD_WORLD_BOSS_HERO, {.canBegin = [](int) { return WorldBossMgr::m_pThis->CheckChallenge(WB_Legion); },
                          .begin = [](int) { my<Player_BossBattles>()->DoRequestWorldBossLegionStart(); }});

// Reaching Rules::LeagueTowers exactly is already enough to refuse.
static bool canFightLeague(int) {
    constexpr int AllWon = 44217;
    return !Refuse(Player_League::m_pThis->GetLeagueNum() >= Rules::LeagueTowers, AllWon);
}

// A fallen hero is grey in the list and also drops out of the stored line-up when the window
// opens. The button leads to UserOptAlertFrame instead of straight into a battle.
static const HeroPickMode s_league(
    ULD_LEAGUE_HERO, {.canBegin = canFightLeague,
                      .begin = [](int) { UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(UserOpt_League, {}); },
                      .refusal = [](Hero* hero) { return Player_League::m_pThis->HasFallen(hero->id) ? 44209 : 0; }});

// The hero's race must be among those of GetBossReCamp(); if that list is empty, every hero is
// refused.
static int refuseOtherCamps(Hero* hero) {
    constexpr int WrongCamp = 1527;
    return std::ranges::count(Player_Camp::m_pThis->GetBossReCamp(), hero->info->Race) ? 0 : WrongCamp;
}

// There is no `begin`, so the button only saves and closes.
static const HeroPickMode s_campBoss(ULD_CAMP_BOSS_HERO, {.refusal = refuseOtherCamps});

// Show may pass -1 for no entry; then no battle begins, and the window just closes.
static void enterTower(int entry) {
    if (entry >= 0) my<Player_ModeBattles>()->AttackTDBattle(Player_GameSystem::m_pThis->GetTDEntry(entry));
}

// Refuse takes the reason against the battle, hence both negations: an active tower gives true.
static const HeroPickMode s_tower(
    ULD_TD_HERO,
    {.canBegin = [](int) { return !Refuse(!Player_GameSystem::m_pThis->IsTDActive(), Phrase::NothingGoesOn); },
     .begin = enterTower});
