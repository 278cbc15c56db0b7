#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"

class Hero;

// What one source gives a hero, or why it gives nothing.
struct HeroBonusPart {
    enum State { Missing, Nothing, Gives };  // Nothing: yet
    HeroBonus bonus{};
    std::string why{};
    State state = Missing;
    bool canGo = false;   // to where it is raised
    std::string level{};  // of the source, "3/10"
    HeroBonus most{};     // at its highest level
    int title = 0;        // in place of the source's
};

struct HeroBonusSource {
    int title;
    HeroBonusPart (*part)(Hero& hero);
    void (*go)(Hero& hero);
    bool (*exists)() = nullptr;  // for the user; none: always
};

// In the order in which the screen of a hero's bonuses tells them.
std::span<const HeroBonusSource> HeroBonusSources();
