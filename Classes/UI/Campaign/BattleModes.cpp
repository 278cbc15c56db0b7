// The battle modes of the campaign.
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "battle/BattleMode.h"

// The difficulties share these rules except for two values: the first has the lesson and fortified
// 0, the hard one has 1 and the hardest 2. The cast to u8 limits fortified to 0 to 255.
static BattleRules stageRules(bool hasLesson, int fortified) {
    return {.end = End_Buildings,
            .seconds = 180,
            .isCampaign = true,
            .hasStars = true,
            .isFilmed = false,
            .fortified = u8(fortified),
            .opponent = Opponent_Dungeon,
            .hasLesson = hasLesson,
            .nobilityAttack = 3,
            .nobilityHp = 4};
}
static const BattleMode s_modes[] = {{State_Campaign, stageRules(true, 0)},
                                     {State_HardCampaign, stageRules(false, 1)},
                                     {State_HardestCampaign, stageRules(false, 2)}};

// One view serves the three difficulties, so a change here reaches each of them.
static const StateView Look{.scene = Scene_Battle,
                            .way = Way_Items,
                            .holdsGuide = true,
                            .hasMonsters = true,
                            .closes = {BattleEntrances},
                            .shows = "BattleFrame"};
// The same three states appear in s_modes, s_views and s_parts; a further difficulty needs an
// entry in each.
static const StateViews s_views({{State_Campaign, Look}, {State_HardCampaign, Look}, {State_HardestCampaign, Look}});

// Speed is earned in the first two difficulties but not in the hardest.
static BattlePart partsOf(bool earnsSpeed) {
    return {.hasLoot = true,
            .hasSpeed = true,
            .earnsSpeed = earnsSpeed,
            .title = Title_Stage,
            .hasDetails = true,
            .canGrow = true};
}
static const BattleParts s_parts({{State_Campaign, partsOf(true)},
                                  {State_HardCampaign, partsOf(true)},
                                  {State_HardestCampaign, partsOf(false)}});
