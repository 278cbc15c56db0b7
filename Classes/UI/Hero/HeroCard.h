#pragma once
#include "engine/Std.h"

class D_Canvas;
struct T_HeroInfo;

// A hero's card in lists of the codex: on the ground of his quality, with his name and his camp.
void FillHeroCard(D_Canvas& card, const T_HeroInfo& hero, const std::string& picture);
