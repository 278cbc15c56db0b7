// Whose heroes are posted, and where: in the player's own city, or in a mode that has buildings and rules of its own.
//   static const HeroPostModes s_room({{State_TeamDefence, {.heroes = ..., .buildings = ...}}});
#pragma once
#include "Classes/Logic/GameState.h"
#include "Classes/Logic/Player_Hero.h"

class Building;
class BuildingBindHeroExpLevel;
class Hero;

struct HeroPostMode {
    std::vector<Hero*> (*heroes)();
    std::vector<Building*> (*buildings)();
    bool (*allows)(Hero& hero, HeroPost post, int replacedMark);
    void (*post)(Building& building, HeroPost post, int hero);  // 0: nobody
    // Towers have several heroes, and what these add to them.
    std::vector<int> (*bound)(int tower);
    const std::vector<BuildingBindHeroExpLevel>* (*levels)(int tower);
    void (*bind)(Building& tower, const std::vector<u32>& heroes);
    void (*lookAt)(Building& building) = nullptr;  // moves the camera
};

class HeroPostModes {
  public:
    HeroPostModes(std::initializer_list<std::pair<E_Game_State, HeroPostMode>> modes);
    static const HeroPostMode& Get();  // of the game's present state
};
