#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"

class Hero;

// The bonus that one source gives a hero, or why it gives none.
struct HeroBonusPart {
    enum State { Missing, Nothing, Gives };  // Nothing: the source is there, but gives nothing yet
    HeroBonus bonus{};
    std::string why{};
    State state = Missing;
    bool canGo = false;   // a button leads to where the source is raised
    std::string level{};  // level of the source: "(3/10)"
    HeroBonus most{};     // at the source's highest level
    int title = 0;        // replaces the source's title
};

struct HeroBonusSource {
    int title;
    HeroBonusPart (*part)(Hero& hero);
    void (*go)(Hero& hero);
    bool (*exists)() = nullptr;  // whether the player has this source; none: always
};

// In the order in which the screen of a hero's bonuses lists them.
std::span<const HeroBonusSource> HeroBonusSources();
