// The battle modes of alliances.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

static const BattleRules Raid{.end = End_Buildings,
                              .seconds = 180,
                              .hasStars = true,
                              .finish = FinishOn<ConsortiaBattleWatchFrame>,
                              .isFighting = IsFighting<ConsortiaBattleWatchFrame>,
                              .isPushed = true};

static const BattleMode s_modes[] = {
    {State_AllianceBoss,
     {.end = End_Buildings,
      .seconds = 180,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .report = BossReports::AllianceBoss,
      .isPushed = true,
      .entrance = "ConsortiaBossFrame"}},
    {State_AttackCityType12, Raid},
    {State_AttackCityType30, Raid},
    {State_AllianceCityBoss,
     {.end = End_OneSide, .strength = Strength_None, .opponent = Opponent_Dungeon, .sparesHeroes = true}},
};

static const StateViews s_views({
    {State_AllianceBoss, {.scene = Scene_Battle, .way = Way_Items, .holdsGuide = true, .hasMonsters = true}},
    {State_AttackCityType12, {.scene = Scene_Battle, .way = Way_Items, .isKnownEarly = true, .isForeignCity = true}},
    {State_AttackCityType30, {.scene = Scene_Battle, .way = Way_Items, .isKnownEarly = true, .isForeignCity = true}},
    {State_AllianceCityBoss, {.scene = Scene_Battle, .way = Way_Fight}},
});
