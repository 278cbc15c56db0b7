// The battle modes of the campaign.
#include "battle/BattleMode.h"

static const BattleMode s_modes[] = {
    {State_DungeonSideBattle,
     {.end = End_Buildings,
      .seconds = 180,
      .isCampaign = true,
      .hasStars = true,
      .isFilmed = false,
      .opponent = Opponent_Dungeon}},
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
