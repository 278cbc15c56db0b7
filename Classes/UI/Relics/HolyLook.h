// A relic's stars and attributes, as all screens show them.
#pragma once
#include "Classes/Logic/Hero/HolyData.h"
#include "uitoolkit/D_Canvas.h"

// Fills the pictures "a1" to "a5". If `showsDark` is false, stars that aren't lit are hidden.
void ShowHolyStars(D_Canvas& row, const T_HeroHoly_Data& relic, int further = 0, bool showsDark = true);
// Fills "A_1" and "A_2", each with a "Num" and an "Icon". No relic has more than two attributes.
void ShowHolyAttributes(D_Paths& place, const char* pattern, const char* number, const T_HeroHolyInfo& relic,
                        size_t star, int level);
