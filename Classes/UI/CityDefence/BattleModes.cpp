// The battle modes of defences.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/CityDefence/HeroBattleWatchFrame.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

static const BattleMode s_modes[] = {
    {State_DefensiveBattle,
     {.end = End_Buildings,
      .strength = Strength_Defenders,
      .isDefence = true,
      .asksForEnd = true,
      .keepsSpeed = true,
      .isFighting = IsFighting<DefendsiveBattleWatchFrame>,
      .report = BossReports::Nothing}},
    {State_DefensiveBattle2,
     {.end = End_Buildings,
      .seconds = 180,
      .strength = Strength_Defenders,
      .isDefence = true,
      .asksForEnd = true,
      .keepsSpeed = true,
      .isFighting = IsFighting<HeroBattleWatchFrame>,
      .report = BossReports::Nothing}},
};

static const StateViews s_views({
    {State_DefensiveBattle,
     {.scene = Scene_Battle, .way = Way_Fight, .isKnownEarly = true, .isForeignCity = true, .hasMonsters = true}},
    {State_DefensiveBattle2,
     {.scene = Scene_Battle, .way = Way_Fight, .isKnownEarly = true, .isForeignCity = true, .hasMonsters = true}},
});
