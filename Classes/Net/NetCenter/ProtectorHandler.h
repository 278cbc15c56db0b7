// The protectors of the heroes' camps.
#pragma once
#include "Classes/Logic/GameState.h"
#include "engine/Std.h"

void RequestProtectorLineup(E_Game_State battle, const std::vector<int>& heroes);  // who fights there
