// What a battle of cards is like. Its own processor knows when it ends.
#include "battle/BattleMode.h"

static const BattleMode s_cards(State_CardBattle, {.strength = Strength_None, .isFilmed = false, .sparesHeroes = true});
