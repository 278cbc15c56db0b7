#pragma once
#include "Classes/Logic/HeroRecords.h"

class Hero;

// What one source gives a hero, or why it gives nothing.
struct HeroBonusPart {
    HeroBonus bonus{};
    std::string why{};
    bool isReached = false;  // though it gives nothing yet
    bool canGo = false;      // to where it is raised
    std::string level{};     // of the source, "3/10"
    HeroBonus most{};        // at its highest level
};

struct HeroBonusSource {
    int title;
    HeroBonusPart (*part)(Hero& hero);
    void (*go)(Hero& hero);
};

// In the order in which the screen of a hero's bonuses tells them.
std::span<const HeroBonusSource> HeroBonusSources();
