// Posts in the city that defends the Holy Fire. Lent heroes can serve there, too.
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/HolyFire/BorrowedHeroes.h"
#include "Classes/UI/Hero/HeroPostMode.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"

static int refusal(Hero& hero, HeroPost, const Hero* posted) {
    constexpr int Reasons[] = {0, HeroServesElsewhere, 36293, 36294};
    HolyFireSecondVistFrame* fire = HolyFireSecondVistFrame::m_pThis;
    const int id = posted ? posted->id : 0;
    return Reasons[IsBorrowedHero(hero.id) ? fire->IsCanFightAllyHero(id)
                                           : fire->IsCanFightHero(&hero, MarkOf(posted), id)];
}

// hero 0: the request names the posted hero again, which makes him leave.
static void post(Building& building, HeroPost, int hero) {
    HolyFireSecondVistFrame::m_pThis->RequBindHeroInBuild(&building, hero ? hero : int(building.stored));
}

static const HeroPostModes s_fire({
    {State_Editing,
     {.heroes = [] { return HolyFireSecondVistFrame::m_pThis->GetHeroes(); },
      .buildings =
          [] {
              std::vector<Building*> buildings;
              for (const auto& [id, building] : GetEditPlayer()->GetBuildingList()) buildings.push_back(building);
              return buildings;
          },
      .refusal = refusal,
      .post = post,
      .lookAt = [](Building& building) { GetEditPlayer()->MoveNodeByBuilding(building); },
      .hasAllies = true}},
});
