// The battle mode of the Battle of Cards. Its own processor decides when the battle ends.
#include "battle/BattleMode.h"

static const BattleMode s_cards(State_CardBattle, {.strength = Strength_None, .isFilmed = false, .sparesHeroes = true});
