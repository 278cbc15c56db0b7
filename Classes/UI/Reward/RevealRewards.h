#pragma once
#include "engine/Std.h"

class D_Canvas;

// Lets the cells of a row appear one after another. `appears` may light up each; `done` is called soon after the last
// one.
void RevealRewards(D_Canvas& row, int count, std::function<void(D_Canvas& cell, int place)> appears,
                   std::function<void()> done);
