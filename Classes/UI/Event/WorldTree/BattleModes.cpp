// The rules of the battles against the relics' guardians and the enemies at the gates.
#include "battle/BattleMode.h"

static const BattleMode s_modes[] = {
    {State_HolyThemeBattle, {.end = End_OneSide, .strength = Strength_None, .opponent = Opponent_Dungeon}},
    {State_EnemyThemeBattle, {.end = End_OneSide, .strength = Strength_None, .opponent = Opponent_Dungeon}},
};
