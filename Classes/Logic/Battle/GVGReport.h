#pragma once
#include "Classes/Logic/Battle/SceneBattleBridge.h"

// A battle of the guild war that is seen again, as its report shows it: the guild war fills it before the battle.
struct GVGReport {
    bool isAwaited = false;  // the user has asked to see it
    bool isLost = false;
    bool userDefends = false;  // then the attackers stand on the right
    std::vector<GVGHero> attackers, defenders;
    static GVGReport& Shown() {
        static GVGReport shown;
        return shown;
    }
};
