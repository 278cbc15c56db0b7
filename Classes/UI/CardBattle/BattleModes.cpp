// What the battles of cards are like.
#include "battle/BattleMode.h"

static const BattleMode s_mode(State_CardBattle, {});
