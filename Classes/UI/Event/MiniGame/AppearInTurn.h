#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_ListBox;

// Lets the packs of an opening list appear one after another: first the picture fades in, then the rest of the row is
// there. Packs out of sight are there at once.
void AppearInTurn(const D_ListBox& list, D_Canvas& row, int place, std::initializer_list<const char*> parts);
void RestUntilAllAppeared(D_ListBox& list, std::function<void()> done);  // until then the list takes no touches
