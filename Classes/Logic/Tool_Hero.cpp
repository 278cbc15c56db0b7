#include "Classes/Logic/Tool_Hero.h"

#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero.h"

// Higher ones first.
static auto strength(const Hero* hero) {
    const T_HeroInfo& info = *hero->info;
    const int divinity = hero->divinity ? static_cast<i16>(hero->divinity->id) : 0;
    return std::tuple(info.Quality, divinity, hero->topLevel, info.Awake, hero->level, -info.UnFight, -info.Id);
}

bool SortHero(const Hero* hero, const Hero* other) { return strength(hero) > strength(other); }

bool SortHeroCollect(const Hero* hero, const Hero* other) {
    return hero->locked != other->locked ? hero->locked : SortHero(hero, other);
}

std::string GetHeroNewAwakeResources(int awake) {
    return awake == 1   ? "ui/res/common/star02.png"
           : awake == 2 ? "ui/res/common/star03.png"
                        : "ui/res/common/star01.png";
}
