#pragma once
#include "engine/Std.h"

class D_Canvas;
struct T_HeroInfo;

std::string GetHeroNameplate(const T_HeroInfo& hero);  // the ribbon behind his name, in the colour of his quality

// A hero's card in lists of the codex: on the ground of his quality, with his name and his camp.
void FillHeroCard(D_Canvas& card, const T_HeroInfo& hero, const std::string& picture);
