#pragma once
#include "Classes/Logic/Game/GameState.h"

// What a mode's boss has suffered, told at the end of the battle. False: the mode has none to tell of.
bool ReportBoss(E_Game_State state);
