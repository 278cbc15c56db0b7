/*
 * Works out the exp that heroes get from a battle and shows it row by row. LearningBonus gives the
 * percentage that LearntShare applies before dividing the exp among the heroes; HeroGains::Of
 * takes such a share with the exp really learnt and sorts the heroes, and FillRow writes one of
 * them into a cell.
 */
#include "Classes/UI/Battle/HeroGains.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_NewPlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/D_ProgressEx.h"

int LearningBonus(int pets) {
    const Building* center = GetMainPlayer()->GetCityCenter();
    const auto* beginner = center ? StaticDB::GetNewPlayerAdditionInfoByCenterCityLevel(center->level) : nullptr;
    const T_PetAddLvl* add = pets ? Player_Pet::m_pThis->GetCurPetAddLvl(E_PetAddInfo_ID(pets)) : nullptr;
    return (add ? add->Number1 : 0) + (beginner && beginner->Show ? beginner->HeroExpUp : 0);
}

int LearntShare(int exp, int bonus, size_t heroes) {
    // The bonus comes before the division, and fractions are dropped: 1000 exp with a bonus of 25
    // for 3 heroes is 1250 / 3 = 416. The product is 64 bits wide so that large exp doesn't
    // overflow.
    return exp < 1 || !heroes ? 0 : int(i64{exp} * (100 + bonus) / 100 / i64(heroes));
}

// The best heroes come first, of equals those who can be promoted, and last those who can't learn any more.
static bool SortAddExpHero(Hero* first, Hero* second) {
    const auto rank = [](Hero* hero) {
        const bool canPromote = hero->IsCanPromotion(), canLearn = canPromote || hero->level != hero->info->MaxLvl;
        // Compared from left to right. Of two heroes of equal quality who can't be promoted, one
        // at level 40 of 60 ranks before one at 60 of 60, whose level counts as 0.
        return std::tuple(hero->info->Quality, canPromote, canLearn ? int(hero->level) : 0);
    };
    return rank(first) > rank(second);
}

HeroGains HeroGains::Of(const std::map<int, int>& learnt, int share, int times) {
    HeroGains gains{{}, learnt, share, times};
    // Ids that no longer belong to a hero get no row, though they stay in learnt. The map yields
    // ascending ids, and the stable sort keeps that order among equals.
    for (const auto& [id, exp] : learnt)
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) gains.heroes.push_back(hero);
    std::ranges::stable_sort(gains.heroes, SortAddExpHero);
    return gains;
}

void HeroGains::FillRow(D_Canvas& cell, Hero* hero) const {
    constexpr u16 CanPromote = 500;
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero, 0);

    const auto needed = [&](int level) {
        return level < 1 ? 0 : int(StaticDB::GetHeroUpgradeExp(hero->baseId, u16(level)));
    };
    // Exp is counted from the first level on, so the bar covers only the present level: with 100
    // before, 250 next and 160 exp it stands at 60 of 150.
    const int before = needed(hero->level - 1), next = needed(hero->level);
    auto* bar = cell.Get<D_ProgressEx>("Progress");
    bar->SetMaximum(next ? next - before : 1);
    bar->SetContentValue(next ? hero->exp - before : 1);  // after the last level the bar is full

    // Heroes at their limit got as much exp as the others, but it is lost.
    const auto found = learnt.find(hero->id);
    const bool isLimited = hero->IsCanPromotion() || hero->level == hero->info->MaxLvl;
    // With a share of 50, 3 battles and nothing learnt, a hero at his limit shows +150. A hero
    // missing from learnt shows +0.
    const int gain = found == learnt.end() ? 0 : found->second < share && isLimited ? share * times : found->second;
    cell.Text("Label", "+%d", gain);
    D_Control* star = cell.GetControl("CanvasStar.ImageStar");  // some layouts have it beside the hero
    if (!star) star = head->Get("CanvasStar.ImageStar");
    star->ResetEffectTags(hero->IsCanPromotion() ? std::vector{CanPromote} : std::vector<u16>());
}
