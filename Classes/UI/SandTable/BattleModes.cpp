// The rules of the Sand Table's battles.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

static BattleRules duel(u8 mostBuffs, void (*report)()) {
    return {.end = End_OneSide,
            .seconds = 180,
            .strength = Strength_None,
            .mostBuffs = mostBuffs,
            .opponent = Opponent_Dungeon,
            .keepsSpeed = true,
            .sparesHeroes = true,
            .report = report};
}

static const BattleMode s_modes[] = {
    {State_SandTableBattle, duel(3, BossReports::Nothing)},
    {State_SandTablePvp,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .mostBuffs = 3,
      .hasStars = true,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .report = BossReports::Nothing}},
    {State_SandTableBoss, duel(12, BossReports::SandTableBoss)},
    {State_SandTableBoss2,
     {.end = End_Defenders,
      .seconds = 180,
      .strength = Strength_None,
      .mostBuffs = 12,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<BattleFrame>,
      .report = BossReports::SandTableBoss,
      .isPushed = true}},
};

static const StateViews s_views({
    {State_SandTable, {.scene = Scene_Puzzle}},
    {State_SandTableBattle, {.scene = Scene_Torch, .map = 8, .way = Way_Curtain, .hasMonsters = true}},
    {State_SandTablePvp, {.scene = Scene_Torch, .map = 11, .way = Way_Curtain}},
    {State_SandTableBoss, {.scene = Scene_Torch, .map = 14, .way = Way_Curtain, .hasMonsters = true}},
    {State_SandTableBoss2, {.scene = Scene_Battle, .way = Way_Items, .holdsGuide = true, .hasMonsters = true}},
});
