#pragma once
#include "engine/Std.h"

class D_Canvas;
struct T_HeroInfo;

// Fills a hero's card in lists of the codex: the ground of his quality, his name and his camp.
void FillHeroCard(D_Canvas& card, const T_HeroInfo& hero, const std::string& picture);
