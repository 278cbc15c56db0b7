// Which heroes can be posted, and where: in the player's own city, or in a mode with buildings and rules of its own.
//   static const HeroPostModes s_room({{State_TeamDefendGuard, {.heroes = ..., .buildings = ...}}});
#pragma once
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"

class Building;
class BuildingBindHeroExpLevel;

struct HeroPostMode {
    std::vector<Hero*> (*heroes)();
    std::vector<Building*> (*buildings)();
    int (*refusal)(Hero& hero, HeroPost post, const Hero* posted);  // text why the hero can't serve; 0: he can
    void (*post)(Building& building, HeroPost post, int hero);      // hero 0: calls him back
    // The heroes at a tower, because towers have several.
    std::vector<int> (*bound)(int tower) = nullptr;
    const std::vector<BuildingBindHeroExpLevel>* (*levels)(int tower) = nullptr;
    void (*bind)(Building& tower, const std::vector<u32>& heroes) = nullptr;
    void (*lookAt)(Building& building) = nullptr;  // moves the camera
    bool hasAllies = false;  // true: heroes of allies serve at houses, too, and have a list of their own
};

constexpr int HeroServesElsewhere = 2001;
inline int MarkOf(const Hero* hero) { return hero && hero->info ? hero->info->Mark : 0; }

class HeroPostModes {
  public:
    HeroPostModes(std::initializer_list<std::pair<E_Game_State, HeroPostMode>> modes);
    static const HeroPostMode& Get();  // for the game's present state
};
