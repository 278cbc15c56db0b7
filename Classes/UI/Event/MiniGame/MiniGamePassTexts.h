#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"

class D_Paths;

// The texts of a mini-game's pass.
struct MiniGamePassTexts {
    int icon;  // icon of the points, as a resource; 0: as the layout has it
    int title, points, offer, loopLevel, loopInfo;
    int name, brings, info;       // where the paid track is offered
    int heading, gained, missed;  // where rewards of the paid track are shown: gained, or missed without it
};
const MiniGamePassTexts* TextsOfPass(E_ACTIVITY_TYPEID activity);  // null: the texts stay as they are

// The badge of the paid track. Passes without a picture of their own keep the layout's.
void ShowPassBadge(D_Paths& screen, const char* path, E_ACTIVITY_TYPEID activity);
