#pragma once
#include "uitoolkit/D_Paths.h"

class BaseFrame;

// The next level of a kind of soldiers, while it is worked on: how long that still takes, and what finishing it now
// costs.
void ShowSoldierUpgrade(D_Paths& button, std::string_view time, std::string_view price);
void FinishSoldierUpgrade(BaseFrame* caller);
