#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_ListBox;

// Packs that come up one after another as their list opens: the picture fades in, then the rest of the row is there.
void AppearInTurn(D_Canvas& row, int place, std::initializer_list<const char*> parts, const char* picture);
void RestUntilAllAppeared(D_ListBox& list, size_t count, std::function<void()> done);  // meanwhile it takes no touches
