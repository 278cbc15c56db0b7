// The battle modes of attacks on cities.
#include "battle/BattleMode.h"

static const BattleMode s_modes[] = {
    {State_AttackCity, {.end = End_Buildings, .hasStars = true, .recording = Recording_City}},
    {State_AttackCityType19,
     {.end = End_Buildings,
      .seconds = 180,
      .hasStars = true,
      .recording = Recording_City,
      .sparesHeroes = true,
      .isPushed = true}},
};
