// What a game state looks and sounds like, and what its feature does there. A feature enters the rows of its states
// beside its screens:
//   static const StateViews s_views({{State_CampBoss, {.scene = Scene_Battle, .way = Way_Items}}});
#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/scene/SceneKind.h"

class IScene;

// What entering a state does before its screens open.
enum E_WayIn : u8 {
    Way_Own,      // the state's `enter` alone
    Way_Map,      // the scene comes alone, with the music of the city's skin
    Way_Home,     // as Way_Map, with the music of home
    Way_Fight,    // as Way_Map, with the music of battles
    Way_Curtain,  // as Way_Fight, and the interlude that covers the game ends
    Way_Items     // as Way_Curtain, and no festival item is found yet
};

// Screens by the names of their classes. "+": the window shrinks as it closes; "-": the screen leaves the stack.
using ScreenNames = std::vector<const char*>;
inline const ScreenNames CityScreens{"GameFrame+", "ShadeFrame", "FrdLoveDialFrame"};
inline const ScreenNames MainScreens{"GameFrame+", "PropRoomFrame+", "ShadeFrame", "FrdLoveDialFrame"};
// Those from which the battles on BattleFrame begin.
inline const ScreenNames BattleEntrances{
    "LoadFrame+",     "CD_MainFrame+", "ST_BossNewFrame", "STMainFrame+",   "GameFrame+",
    "PropRoomFrame+", "ShadeFrame",    "TeamDefendFrame", "WorldBossFrame", "DefensiveBattleReportFrame+"};

struct StateView {
    E_Scene scene = Scene_City;
    u8 map = 0;  // the scene's, unless its feature has made it already
    E_WayIn way = Way_Own;
    bool isKnownEarly = false;   // set before it is entered: its scene and screens ask for it while they are made
    bool isForeignCity = false;  // signs for the city's owner are hidden
    bool holdsGuide = false;     // a story can't be left here, because it has led here
    bool hasMonsters = false;    // they have no avatar: reports show the strongest
    bool isReplay = false;       // nothing is decided here, so it can be left at any time
    bool isStill = false;        // nobody walks about in the player's city meanwhile
    bool isTidy = false;         // who falls leaves no remains
    bool isCrowded = false;      // weak devices show no numbers over the fighters

    std::vector<ScreenNames> closes = {};  // in this order
    const char* shows = nullptr;           // the state's screen, which doesn't come back at home

    // ---- what the feature does; null: nothing
    void (*enter)() = nullptr;                    // before the scene comes
    void (*open)() = nullptr;                     // shows the screen, where that takes more than Show()
    void (*update)(float seconds) = nullptr;      // each second
    void (*leave)() = nullptr;                    // before another state is entered
    void (*wasLeft)(E_Game_State to) = nullptr;   // once the other state's screens are open
    bool (*comeBack)() = nullptr;                 // from a mode that began here; null: the player goes home instead
    void (*hasEnded)(E_Game_State to) = nullptr;  // a mode that began in that state, to which it has led back
    void (*atHome)() = nullptr;                   // shows the screen from which the player had left his city
};

class StateViews {
  public:
    StateViews(std::initializer_list<std::pair<E_Game_State, StateView>> views);
    static const StateView& Of(E_Game_State state);
    static std::vector<const char*> Screens();  // of all states
};

// For `enter`, where a row can't say it.
void PlayMusic(E_WayIn way);
void AddScene(IScene* scene, int tag = -1);                 // over the others on the stage
void EnterScene(IScene* scene, E_WayIn way, int tag = -1);  // in place of the others
