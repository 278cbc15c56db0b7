#pragma once
#include "engine/Std.h"

class D_Canvas;
struct T_HeroInfo;

std::string GetHeroNameplate(const T_HeroInfo& hero);  // the ribbon behind a hero's name, coloured by his quality

// Fills a hero's card in lists of the codex: the ground of his quality, his name and his camp.
void FillHeroCard(D_Canvas& card, const T_HeroInfo& hero, const std::string& picture);
