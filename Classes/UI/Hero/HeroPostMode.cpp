/*
 * Keeps a table from game states to the functions with which heroes are posted, and enters the one
 * for the home city. Static HeroPostModes objects fill the table when they are constructed. Get
 * looks up the present state at each call and falls back on the home city, so a mode needs an
 * entry only if its rules differ.
 */
#include "Classes/UI/Hero/HeroPostMode.h"

#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Hero/Player_HeroPosts.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/HeroHandler.h"

// The table is created at the first call. Static objects in several files register here, and the
// order in which they are constructed isn't fixed, so a plain global might not exist yet.
static std::map<E_Game_State, HeroPostMode>& modes() {
    static std::map<E_Game_State, HeroPostMode> modes;
    return modes;
}

HeroPostModes::HeroPostModes(std::initializer_list<std::pair<E_Game_State, HeroPostMode>> entries) {
    // insert keeps an entry that is there already, so a second one for the same state has no
    // effect.
    modes().insert(entries.begin(), entries.end());
}

const HeroPostMode& HeroPostModes::Get() {
    const auto found = modes().find(GameLogic::m_pThis->GetState());
    // at throws if the home city has no entry; s_home below supplies it.
    return found == modes().end() ? modes().at(State_HomeCity) : found->second;
}

// ---- the own city

template <class Map>
static auto valuesOf(const Map& map) {
    std::vector<typename Map::mapped_type> values;
    for (const auto& [id, value] : map) values.push_back(value);
    return values;
}

static void post(Building& building, HeroPost post, int hero) {
    // Totems take a call of their own; other posts go by the building alone.
    if (post == HeroPost_Totem) return my<Player_HeroPosts>()->SetHeroTotemBase(building.id, hero, 1);
    my<Player_HeroPosts>()->SetHeroBase(building.id, hero);
}

static const HeroPostModes s_home({
    {State_HomeCity,
     {.heroes = [] { return valuesOf(GetMainPlayer()->GetHeroList()); },
      .buildings = [] { return valuesOf(GetMainPlayer()->GetBuildingList()); },
      .refusal =
          [](Hero& hero, HeroPost post, const Hero* posted) {
              // The mark of the hero to be replaced goes into the check; it is 0 if nobody serves.
              return my<Player_Hero>()->IsCanFightHero(&hero, post, MarkOf(posted)) ? 0 : HeroServesElsewhere;
          },
      .post = post,
      .bound =
          [](int tower) {
              const std::vector<u8>& heroes = my<Player_HeroPosts>()->GetBuildingBindHero(tower);
              return std::vector<int>(heroes.begin(), heroes.end());
          },
      .levels = [](int tower) -> const std::vector<BuildingBindHeroExpLevel>* {
          return GetMainPlayer()->GetBuildingBindHeroLevelInfo(tower);
      },
      .bind =
          [](Building& tower, const std::vector<u32>& heroes) {
              // The number of heroes is sent as a byte, so a list may hold 255 at most.
              RequestBuildingBindHero(u32(tower.id), heroes.data(), u8(heroes.size()));
          },
      .lookAt = [](Building& building) { my<Player_Building>()->MoveNodeByBuilding(&building); }}},
});
