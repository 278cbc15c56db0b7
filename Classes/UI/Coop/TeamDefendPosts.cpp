// The heroes' posts in the player's part of the base in the Night Watch. Nothing is sent before he saves the plan.
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBindHeroExpLevel.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Hero/HeroPostMode.h"

static TeamDefendFrame* team() { return TeamDefendFrame::m_pThis; }

static void post(Building& building, HeroPost post, int hero) {
    if (post == HeroPost_Totem) return;  // totems have no heroes there
    team()->SetHeroBase(building.id, hero);
    team()->ChangeSaveBtnState(true);
}

static void bind(Building& tower, const std::vector<u32>& heroes) {
    team()->BuildingBindHero(tower.id, heroes);
    team()->ChangeSaveBtnState(true);
}

static const HeroPostMode s_base{
    .heroes = [] { return team()->GetHeroes(); },
    .buildings = [] { return team()->GetBuildings(); },
    .refusal =
        [](Hero& hero, HeroPost post, const Hero* posted) {
            return team()->IsCanFightHero(&hero, post, MarkOf(posted)) ? 0 : HeroServesElsewhere;
        },
    .post = post,
    .bound = [](int tower) { return team()->GetBuildingBindHero(tower); },
    .levels = [](int tower) { return team()->GetBuildingBindHeroLevelInfo(tower); },
    .bind = bind};

static const HeroPostModes s_team({{State_TeamDefendGuard, s_base}, {State_TeamDefendTeam, s_base}});
