#pragma once
#include "engine/Std.h"

class D_Canvas;

// Closed boxes fly out of the middle to the places of the cells, and turn over one after another; a single cell grows
// out of nothing. `appears` may light up each cell; `done` is called soon after the last one. The cells lie in one
// canvas.
void RevealRewards(const std::vector<D_Canvas*>& cells, bool atOnce,
                   std::function<void(D_Canvas& cell, size_t place)> appears, std::function<void()> done);
