// The battle modes of attacks on cities.
#include "battle/BattleMode.h"

static const BattleMode s_modes[] = {
    {State_AttackCity, {.end = End_Buildings, .hasStars = true, .isRecorded = true}},
    {State_AttackCityType19,
     {.end = End_Buildings,
      .seconds = 180,
      .hasStars = true,
      .isRecorded = true,
      .sparesHeroes = true,
      .isPushed = true}},
};
