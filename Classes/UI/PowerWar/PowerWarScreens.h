// Shared by the screens of the war of the camps.
#pragma once
#include "engine/Std.h"

void ExplainPowerWar();
void LeavePowerWar();            // closes the map and all screens over it
std::string PowerWarTimeLeft();  // time left in the present stage
