// Posts in the city that the Besieger attacks.
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBindHeroExpLevel.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "Classes/UI/Hero/HeroPostMode.h"

static WorldBossOnePlayer* city() { return GetWorldBossOnePlayer(); }

// The hero screens hand over an id, while the city binds the hero itself, so he is looked up in
// this city first.
static void post(Building& building, HeroPost, int id) { city()->BindHeroBase(&building, city()->GetHeroById(id)); }

// A building without a node has no place in the scene, so it isn't offered for a post.
static std::vector<Building*> standing() {
    std::vector<Building*> buildings;
    for (const auto& [id, building] : city()->GetBuildingList())
        if (building->node) buildings.push_back(building);
    return buildings;
}

// Gives the hero screens their functions for this state. They all work on the besieged city's own
// heroes and buildings.
static const HeroPostModes s_boss({
    {State_WorldBossActivity,
     {.heroes = [] { return city()->GetHeroes(); },
      .buildings = standing,
      .refusal =
          [](Hero& hero, HeroPost post, const Hero* posted) {
              // 0 means that the hero may take the post.
              return city()->IsCanFightHero(hero, post, MarkOf(posted)) ? 0 : HeroServesElsewhere;
          },
      .post = post,
      .bound = [](int tower) { return city()->GetBuildingBindHero(tower); },
      .levels = [](int tower) -> const std::vector<BuildingBindHeroExpLevel>* {
          // The levels stay the property of the city; only their address is handed out.
          return &city()->GetBuildingBindHeroLevels(tower);
      },
      .bind = [](Building& tower, const std::vector<u32>& heroes) { city()->BuildingBindHero(tower.id, heroes); },
      .lookAt = [](Building& building) { city()->MoveNodeByBuilding(building); }}},
});
