// The battle modes of attacks on cities.
#include "Classes/Logic/Game/StateView.h"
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

static const StateViews s_views({
    {State_AttackCity,
     {.scene = Scene_Battle, .way = Way_Items, .isKnownEarly = true, .isForeignCity = true, .holdsGuide = true}},
    {State_AttackCityType19, {.scene = Scene_Battle, .way = Way_Items, .isForeignCity = true, .holdsGuide = true}},
    {State_BattleVideo, {.scene = Scene_Battle, .way = Way_Items, .isKnownEarly = true, .isForeignCity = true}},
});
