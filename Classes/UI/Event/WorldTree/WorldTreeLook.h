#pragma once
#include "Classes/DBC/StaticDB_WorldTree.h"

class D_Paths;

// The texts and pictures in which the world tree and the two events that take turns with it differ on their screens.
struct WorldTreeLook {
    u16 item, currency;  // what a watering takes, and what it brings
    int howToGet;        // tells how to get the item
    int limit;           // tells that the limit is reached
    int packs, ranks, score, goals, goal, allianceGoal;
    const char* chest;
    const char* currencyLabel;
    const char* page;  // picture in the hub
};

const WorldTreeLook& WorldTreeLookOf(T_ThemeActivityMode mode);

// Screens with a list for players and one for alliances
constexpr std::array WorldTreeLists{"#ListBoxPerson", "#ListBoxConsortia"};
void ShowWorldTreeList(D_Paths& screen, size_t list);  // and hides the other
void NumberWorldTreeTabs(D_Paths& screen);             // gives them their tags: 0 players, 1 alliances
