#pragma once
#include "engine/Std.h"

class D_Label;

// Shows each second how long it is until a moment by the server's clock (1d2h). `over` is called when the moment has
// come.
void ShowTimeLeft(D_Label* label, i64 end, std::function<void()> over = nullptr);
void StopTimeLeft(D_Label* label);
