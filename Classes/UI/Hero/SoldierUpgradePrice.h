#pragma once
#include "uitoolkit/D_Paths.h"

class BaseFrame;

// Shows how long the improvement of a kind of soldiers still takes, and the price for finishing it now.
void ShowSoldierUpgrade(D_Paths& button, std::string_view time, std::string_view price);
void FinishSoldierUpgrade(BaseFrame* caller);
