// Posts in the city that faces the world boss.
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBindHeroExpLevel.h"
#include "Classes/UI/Hero/HeroPostMode.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"

static WorldBossOneBattleFrame* boss() { return WorldBossOneBattleFrame::m_pThis; }

static void post(Building& building, HeroPost, int id) {
    const std::vector<Hero*> heroes = boss()->GetHeroes();
    const auto hero = std::ranges::find(heroes, id, &Hero::id);
    boss()->BindHeroBase(&building, hero == heroes.end() ? nullptr : *hero);
}

static const HeroPostModes s_boss({
    {State_WorldBossActivity,
     {.heroes = [] { return boss()->GetHeroes(); },
      .buildings = [] { return boss()->GetBuildings(); },
      .refusal =
          [](Hero& hero, HeroPost post, const Hero* posted) {
              return boss()->IsCanFightHero(&hero, post, MarkOf(posted)) ? 0 : HeroServesElsewhere;
          },
      .post = post,
      .bound = [](int tower) { return boss()->GetBuildingBindHero(tower); },
      .levels = [](int tower) { return boss()->GetBuildingBindHeroLevelInfo(tower); },
      .bind = [](Building& tower, const std::vector<u32>& heroes) { boss()->BuildingBindHero(tower.id, heroes); }}},
});
