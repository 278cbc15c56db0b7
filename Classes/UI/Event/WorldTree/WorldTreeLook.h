#pragma once
#include "Classes/DBC/StaticDB_WorldTree.h"

// In what the three events differ on the screens that they share.
struct WorldTreeLook {
    u16 item, currency;  // what a watering takes and brings
    int howToGet;        // that item
    int limit;           // says that it is reached
    int packs, ranks, score, goals, goal, allianceGoal;
    const char* chest;
    const char* currencyLabel;
    const char* page;  // its picture in the hub
};

const WorldTreeLook& WorldTreeLookOf(T_ThemeActivityMode mode);
