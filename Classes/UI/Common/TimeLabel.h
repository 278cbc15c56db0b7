#pragma once
#include "engine/Std.h"

class D_Label;

// Shows how long it is until a moment by the server's clock (1d2h), anew each second. over: it has come meanwhile.
void ShowTimeLeft(D_Label* label, i64 end, std::function<void()> over = nullptr);
// Of a game that rests on its last day: how long one can still play, and then how long it rests.
void ShowPlayTimeLeft(D_Label* label, i64 end, std::function<void()> over);
void StopTimeLeft(D_Label* label);
