#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"

// How the pass of a mini-game is worded.
struct MiniGamePassTexts {
    int icon;  // of its points, as a resource; 0: as the layout has it
    int title, points, offer, loopLevel, loopInfo;
    int name, brings, info;       // of the paid track, where it is offered
    int heading, gained, missed;  // of what that gives, where rewards are shown
};
const MiniGamePassTexts* TextsOfPass(E_ACTIVITY_TYPEID activity);  // null: the texts stay as they are

inline constexpr const char* MiniGamePassBadge = "ui/res/MiniGame/icon_bp_vip_%d.png";  // by activity
