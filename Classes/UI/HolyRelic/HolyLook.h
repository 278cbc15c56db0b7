// What all screens show of a relic.
#pragma once
#include "Classes/Logic/Hero/HolyData.h"
#include "uitoolkit/D_Canvas.h"

constexpr u16 Reward_HolyChips = 22, Reward_HolyRelic = 23;

// Five pictures "a1" to "a5". Without dark ones, those that aren't lit are hidden.
void ShowHolyStars(D_Canvas& row, const T_HeroHoly_Data& relic, int further = 0, bool showsDark = true);
// The first two, as "A_1" and "A_2" with a "Num" and an "Icon"; more than two nobody has.
void ShowHolyAttributes(D_Paths& place, const char* pattern, const char* number, const T_HeroHolyInfo& relic,
                        size_t star, int level);
