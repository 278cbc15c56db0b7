// The battle modes of the campaign.
#include "Classes/Logic/Game/StateView.h"
#include "battle/BattleMode.h"

static BattleRules stageRules(bool hasLesson) {
    return {.end = End_Buildings,
            .seconds = 180,
            .isCampaign = true,
            .hasStars = true,
            .isFilmed = false,
            .opponent = Opponent_Dungeon,
            .hasLesson = hasLesson};
}
static const BattleMode s_modes[] = {{State_DungeonSideBattle, stageRules(true)},
                                     {State_DungeonSideBattle2, stageRules(false)},
                                     {State_Dungeon, stageRules(false)}};

constexpr StateView StageLook{.scene = Scene_Battle, .way = Way_Items, .holdsGuide = true, .hasMonsters = true};
static const StateViews s_views({{State_DungeonSideBattle, StageLook},
                                 {State_DungeonSideBattle2, StageLook},
                                 {State_Dungeon, StageLook}});
