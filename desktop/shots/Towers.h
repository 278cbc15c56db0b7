// Towers of the pass, for pictures: a player who has played for a while.
#pragma once
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"

namespace shots::towers {

constexpr u16 Heroes[] = {21, 31, 41, 51, 61, 81, 91};

TowerDefenseMainFrame* enter();
void fight(int instance, float seconds);

}  // namespace shots::towers
