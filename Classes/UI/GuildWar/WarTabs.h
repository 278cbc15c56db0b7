#pragma once
#include "engine/Std.h"

class D_Canvas;

// The title of the chosen tab is light, because its picture is darker than those of the others.
void LightWarTabs(D_Canvas& tabs, int chosen);  // chosen: the tab's tag
