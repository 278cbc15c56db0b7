#pragma once
#include "Classes/Net/NetCenter/GVGReportHandler.h"

// The replay of a battle in the War of Alliances. The guild war fills it before the battle begins.
struct GVGReport {
    bool isAwaited = false;  // the player has asked for the replay
    bool isLost = false;
    bool userDefends = false;  // true: the attackers stand on the right
    std::vector<GVGHero> attackers, defenders;
    static GVGReport& Shown() {
        static GVGReport shown;
        return shown;
    }
};
