// The battle modes of defences.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/CityDefence/HeroBattleWatchFrame.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

// Both modes are raids that the player defends, and they share the end, the strength and the speed
// rules. The hero trial alone sets its own seconds and attackerHp. The checkArmy functions capture
// nothing and look up their frame when called, not when this table is built.
static const BattleMode s_modes[] = {
    {State_DefensiveBattle,
     {.end = End_Buildings,
      .strength = Strength_Defenders,
      .isDefence = true,
      .isRaid = true,
      .asksForEnd = true,
      .keepsSpeed = true,
      .isFighting = IsFighting<DefendsiveBattleWatchFrame>,
      .report = BossReports::Nothing,
      .checkArmy = [] { DefendsiveBattleWatchFrame::m_pThis->CheckFinishAttack(); }}},
    {State_HeroTrial,
     {.end = End_Buildings,
      .seconds = 180,
      .strength = Strength_Defenders,
      .isDefence = true,
      .isRaid = true,
      .attackerHp = 400,
      .asksForEnd = true,
      .keepsSpeed = true,
      .isFighting = IsFighting<HeroBattleWatchFrame>,
      .report = BossReports::Nothing,
      .checkArmy = [] { HeroBattleWatchFrame::m_pThis->CheckFinishAttack(); }}},
};

// Holds what both states have in common, so that they differ just in the screens they close and
// the one they show.
static StateView raidOn(std::vector<ScreenNames> closes, const char* shows) {
    return {.scene = Scene_Battle,
            .way = Way_Fight,
            .isKnownEarly = true,
            .isForeignCity = true,
            .hasMonsters = true,
            .closes = closes,
            .shows = shows};
}
static const StateViews s_views({
    {State_DefensiveBattle, raidOn({MainScreens}, "DefendsiveBattleWatchFrame")},
    {State_HeroTrial, raidOn({MainScreens, {"EventHelpFrame+"}}, "HeroBattleWatchFrame")},
});

// Gives each frame a plain function that fits the table. m_pThis is read at the call, so the frame
// need not exist while the table is built.
template <class Frame>
static void goHome() {
    Frame::m_pThis->ReturnHome();
}
// The hero trial names no entrance and keeps the default of that field.
static const BattleParts s_parts({
    {State_DefensiveBattle,
     {.title = Title_Defence, .goHome = goHome<DefendsiveBattleWatchFrame>, .entrance = "DefensiveBattleNewFrame"}},
    {State_HeroTrial, {.title = Title_Defence, .goHome = goHome<HeroBattleWatchFrame>}},
});
