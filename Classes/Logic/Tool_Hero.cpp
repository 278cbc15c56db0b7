/*
 * Orders heroes by comparing one tuple of traits for each, and builds picture paths from awake
 * stage, id or quality.
 */
#include "Classes/Logic/Tool_Hero.h"

#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/FormatText.h"
#include "Classes/Logic/Hero.h"

// Higher ones first.
static auto strength(const Hero* hero) {
    const T_HeroInfo& info = *hero->info;
    const int divinity = hero->divinity ? static_cast<i16>(hero->divinity->id) : 0;
    // Compared from left to right, so a later trait counts only on a tie. UnFight and Id are
    // negated to put smaller ones first: of two equal heroes, id 5 precedes id 9, as -5 > -9.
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

std::string GetHeroHeadIcon(const T_HeroInfo& hero) {
    constexpr u16 LastHero = 40000;
    // Id 40000 still gets a hero's picture, 40001 a pet's.
    return FormatText(hero.Id <= LastHero ? "icon/heronew/%s_s.png" : "icon/pet/%s_s.png", {hero.Icon_a.data()});
}

std::string Tool_GetIconBoxBKG(int quality) {
    constexpr const char* colors[] = {"green", "blue", "purple", "orange", "red"};
    const bool known = quality >= 1 && quality <= 5;
    // Quality 3 gives box_purple.png; 0 or 6 gives box_empty.png.
    return FormatText("ui/res/common/box_%s.png", {known ? colors[quality - 1] : "empty"});
}
