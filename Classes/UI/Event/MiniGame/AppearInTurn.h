#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_ListBox;

// Packs that come up one after another as their list opens: the picture fades in, then the rest of the row is there.
// Those that aren't in sight are there at once.
void AppearInTurn(const D_ListBox& list, D_Canvas& row, int place, std::initializer_list<const char*> parts,
                  const char* picture);
void RestUntilAllAppeared(D_ListBox& list, std::function<void()> done);  // meanwhile it takes no touches
