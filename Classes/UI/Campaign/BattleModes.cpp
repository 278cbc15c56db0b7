// The battle modes of the campaign.
#include "Classes/Logic/Game/StateView.h"
#include "battle/BattleMode.h"

static const BattleMode s_modes[] = {
    {State_DungeonSideBattle,
     {.end = End_Buildings,
      .seconds = 180,
      .isCampaign = true,
      .hasStars = true,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .hasLesson = true}},
    {State_DungeonSideBattle2,
     {.end = End_Buildings,
      .seconds = 180,
      .isCampaign = true,
      .hasStars = true,
      .isFilmed = false,
      .opponent = Opponent_Dungeon}},
    {State_Dungeon,
     {.end = End_Buildings,
      .seconds = 180,
      .isCampaign = true,
      .hasStars = true,
      .isFilmed = false,
      .opponent = Opponent_Dungeon}},
};

static const StateViews s_views({
    {State_DungeonSideBattle, {.scene = Scene_Battle, .way = Way_Items, .holdsGuide = true, .hasMonsters = true}},
    {State_DungeonSideBattle2, {.scene = Scene_Battle, .way = Way_Items, .holdsGuide = true, .hasMonsters = true}},
    {State_Dungeon, {.scene = Scene_Battle, .way = Way_Items, .holdsGuide = true, .hasMonsters = true}},
});
