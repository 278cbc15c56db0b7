/*
 * Describes two player resources, types 185 and 186, whose held amounts come from
 * Player_TowerDefence's two values.
 */
#include "Classes/Logic/TowerDefence/Player_TowerDefence.h"

#include "Classes/Logic/Player/PlayerResources.h"

static const PlayerResources s_resources(
    {{.type = 185, .reward = 43, .held = [] { return i64(my<Player_TowerDefence>()->GetTDValueA()); }},
     {.type = 186, .reward = 44, .held = [] { return i64(my<Player_TowerDefence>()->GetTDValueB()); }}});
