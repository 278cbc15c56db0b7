// Whose heroes are posted, and where: in the player's own city, or in a mode that has buildings and rules of its own.
//   static const HeroPostModes s_room({{State_TeamDefence, {.heroes = ..., .buildings = ...}}});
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
    int (*refusal)(Hero& hero, HeroPost post, const Hero* posted);  // a text that says why he can't serve; 0: he can
    void (*post)(Building& building, HeroPost post, int hero);      // 0: nobody
    // Towers have several heroes, and what these add to them.
    std::vector<int> (*bound)(int tower) = nullptr;
    const std::vector<BuildingBindHeroExpLevel>* (*levels)(int tower) = nullptr;
    void (*bind)(Building& tower, const std::vector<u32>& heroes) = nullptr;
    void (*lookAt)(Building& building) = nullptr;  // moves the camera
    // Heroes of allies serve at houses, too, and are listed by themselves. They have the higher ids.
    static constexpr int FirstAlly = 10000;
    bool hasAllies = false;
};

constexpr int HeroServesElsewhere = 2001;
inline int MarkOf(const Hero* hero) { return hero && hero->info ? hero->info->Mark : 0; }

class HeroPostModes {
  public:
    HeroPostModes(std::initializer_list<std::pair<E_Game_State, HeroPostMode>> modes);
    static const HeroPostMode& Get();  // of the game's present state
};
