// The battle modes of alliances.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

// Shared by State_AllianceBattle and State_PowerWar, so a change here alters both. Whether a fight
// is on and how it finishes are both tied to ConsortiaBattleWatchFrame.
static const BattleRules Raid{.end = End_Buildings,
                              .seconds = 180,
                              .hasStars = true,
                              .finish = FinishOn<ConsortiaBattleWatchFrame>,
                              .isFighting = IsFighting<ConsortiaBattleWatchFrame>,
                              .isPushed = true,
                              .isForAlliance = true,
                              .waitsForSpells = false};

// Rules by state. What an entry leaves out keeps the default of BattleRules:
// State_AllianceCityBoss sets no seconds and no entrance, for instance. Designated initializers
// have to follow the order in which the members are declared.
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
    {State_AllianceBattle, Raid},
    {State_PowerWar, Raid},
    {State_AllianceCityBoss,
     {.end = End_OneSide, .strength = Strength_None, .opponent = Opponent_Dungeon, .sparesHeroes = true}},
};

// Also shared by the two states that use Raid. It names the same window as Raid does, here as a
// string, so a renamed window has to be changed in both places.
static const StateView Siege{.scene = Scene_Battle,
                             .way = Way_Items,
                             .isKnownEarly = true,
                             .isForeignCity = true,
                             .closes = {MainScreens},
                             .shows = "ConsortiaBattleWatchFrame"};

// Covers the same four states as s_modes, this time for the scene and the windows to close and
// show. State_AllianceCityBoss names no window and is the one with Way_Fight.
static const StateViews s_views({
    {State_AllianceBoss,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .holdsGuide = true,
      .hasMonsters = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame"}},
    {State_AllianceBattle, Siege},
    {State_PowerWar, Siege},
    {State_AllianceCityBoss, {.scene = Scene_Battle, .way = Way_Fight}},
});

// Has an entry for State_AllianceBoss alone.
static const BattleParts s_parts({{State_AllianceBoss,
                                   {.isAgainstBoss = true,
                                    .hasSoldiers = false,
                                    .hasSpeed = true,
                                    .countsDamage = false,
                                    .title = Title_Boss,
                                    .hasRewards = false,
                                    .hasDetails = true}}});
