// What a game state looks and sounds like. A feature enters the rows of its states beside its screens:
//   static const StateViews s_views({{State_CampBoss, {.scene = Scene_Battle, .way = Way_Items}}});
#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/scene/SceneKind.h"

// What entering a state does before its screens open.
enum E_WayIn : u8 {
    Way_Own,      // GameLogic::_enterState knows
    Way_Fight,    // the scene comes alone, with the music of battles
    Way_Curtain,  // as Way_Fight, and the interlude that covers the game ends
    Way_Items     // as Way_Curtain, and no festival item is found yet
};

struct StateView {
    E_Scene scene = Scene_City;
    u8 map = 0;  // the scene's, unless its feature has made it already
    E_WayIn way = Way_Own;
    bool isKnownEarly = false;   // set before it is entered: its scene and screens ask for it while they are made
    bool isForeignCity = false;  // signs for the city's owner are hidden
    bool holdsGuide = false;     // a story can't be left here, because it has led here
    bool hasMonsters = false;    // they have no avatar: reports show the strongest
};

class StateViews {
  public:
    StateViews(std::initializer_list<std::pair<E_Game_State, StateView>> views);
    static const StateView& Of(E_Game_State state);
};
