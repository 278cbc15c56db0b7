#pragma once
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Tools/FormatText.h"

// The small head of a hero or a pet, in the older drawings. GetHeroHeadIcon knows the newer ones.
inline std::string SmallHead(const T_HeroInfo& hero) {
    constexpr u16 LastHero = 40000;
    return FormatText(hero.Id <= LastHero ? "icon/hero/%s_s.png" : "icon/pet/%s_s.png", {hero.Icon_a.data()});
}
