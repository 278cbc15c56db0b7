// What the screens of the power war share.
#pragma once
#include "engine/Std.h"

void ExplainPowerWar();
void LeavePowerWar();            // with all that lies over its map
std::string PowerWarTimeLeft();  // of the stage
