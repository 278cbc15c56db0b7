// The rules of the battles against the relics' guardians and the enemies at the gates.
#include "Classes/Logic/Game/StateView.h"
#include "battle/BattleMode.h"

static const BattleMode s_modes[] = {
    {State_HolyThemeBattle, {.end = End_OneSide, .strength = Strength_None, .opponent = Opponent_Dungeon}},
    {State_EnemyThemeBattle, {.end = End_OneSide, .strength = Strength_None, .opponent = Opponent_Dungeon}},
};

static const StateViews s_views({
    {State_HolyThemeBattle, {.scene = Scene_Battle, .way = Way_Fight}},
    {State_EnemyThemeBattle, {.scene = Scene_EnemyGates, .way = Way_Fight}},
});
