/*
 * Lists, pages through and draws the alliance's heroes for screens that bring their own panel. The
 * functions keep no state: a screen takes the list from List, passes it to Neighbour and
 * ShowArrows, and draws the chosen hero with Show.
 */
#include "Classes/UI/AllianceCity/CityHeroPanel.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "uitoolkit/D_Canvas.h"

std::vector<Hero*> CityHeroPanel::List() {
    std::vector<Hero*> heroes;
    // Heroes without `info` are left out, because Show uses it unchecked.
    for (const auto& [id, hero] : GetConsortiaPlayer()->GetHeroList())
        if (hero->info) heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    return heroes;
}

// A hero who isn't in the list has no neighbours. In a list of three, the first hero with `by` -1
// gives place -1, so null.
Hero* CityHeroPanel::Neighbour(const std::vector<Hero*>& heroes, const Hero* hero, int by) {
    const auto place = std::ranges::find(heroes, hero) - heroes.begin();
    const auto next = place + by;
    return place == std::ssize(heroes) || next < 0 || next >= std::ssize(heroes) ? nullptr : heroes[size_t(next)];
}

void CityHeroPanel::ShowArrows(D_Canvas& panel, const std::vector<Hero*>& heroes, const Hero* hero) {
    panel.Visible({{"PreImg", Neighbour(heroes, hero, -1)}, {"NextImg", Neighbour(heroes, hero, 1)}});
    for (const char* arrow : {"PreImg", "NextImg"}) panel.TouchOutside(arrow);  // some stand beside it
}

void CityHeroPanel::Show(D_Canvas& panel, Hero* hero) {
    const T_HeroInfo& info = *hero->info;
    // Ends the last hero's effects, or the star would go on shining for a hero who can't be
    // promoted.
    Stop(panel);
    panel.Text("LvlCanvs.Label", "LV");
    panel.Text("LvlCanvs.LvlLabel", "%d", hero->level);
    panel.Text("LvlCanvs.MaxLvlLabel", "%d", info.MaxLvl);
    panel.Text("StarCanvs.StarNumLabel", "%d", int{info.Star});
    panel.TextId("NameLabel", info.NameID);
    panel.Image("HeroImg", GetHeroPortrait(info));
    PlayBreathingAnim(panel.GetControl("HeroImg"));
    panel.Get("BkImage")->PlayUIEffect(33);
    panel.Get("HeroImg")->PlayUIEffect(38);
    if (GetConsortiaPlayer()->IsCanPromotion(hero)) panel.Get("StarCanvs.StarImg")->PlayUIEffect({17, 18});
}

void CityHeroPanel::Stop(D_Canvas& panel) {
    for (const char* part : {"BkImage", "HeroImg", "StarCanvs.StarImg"}) panel.Get(part)->StopUIEffect();
}
