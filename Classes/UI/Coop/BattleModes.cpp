// The battle modes of teams.
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

static const BattleMode s_modes[] = {
    {State_TeamDungeon,
     {.end = End_DefenceOrAttackers,
      .seconds = 180,
      .strength = Strength_Defenders,
      .mostBuffs = 12,
      .hasStars = true,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .finish = FinishOn<BattleFrame>}},
    {State_TeamDefendBattle,
     {.end = End_TeamDefend,
      .seconds = 180,
      .strength = Strength_None,
      .mostBuffs = 12,
      .isDefence = true,
      .asksForEnd = true,
      .keepsSpeed = true,
      .sparesHeroes = true}},
    {State_MultiPve,
     {.strength = Strength_None, .isFilmed = false, .opponent = Opponent_Dungeon, .sparesHeroes = true}},
};

static const StateViews s_views({
    {State_TeamDungeon, {.scene = Scene_Battle, .way = Way_Items, .hasMonsters = true}},
    {State_TeamDefendBattle, {.scene = Scene_Battle, .way = Way_Items}},
    {State_MultiPve, {.scene = Scene_Battle, .way = Way_Items}},
});
