#pragma once
#include "engine/Std.h"

class D_Label;

// Shows each second how long it is until a moment by the server's clock (1d2h). `over` is called when the moment has
// come.
void ShowTimeLeft(D_Label* label, i64 end, std::function<void()> over = nullptr);
// For a game that rests on its last day: shows how long the player can still play, and then how long the game rests.
void ShowPlayTimeLeft(D_Label* label, i64 end, std::function<void()> over);
void StopTimeLeft(D_Label* label);
