// The orders in which heroes are listed, and the names of their pictures.
#pragma once
#include "engine/Std.h"

class Hero;
struct T_HeroInfo;

bool SortHero(const Hero* hero, const Hero* other);         // true: comes before the other
bool SortHeroCollect(const Hero* hero, const Hero* other);  // locked heroes first
std::string GetHeroNewAwakeResources(int awake);
std::string GetHeroHeadIcon(const T_HeroInfo& hero);  // also of pets
std::string Tool_GetIconBoxBKG(int quality);          // the frame of an item, from 1 (green) to 5 (red)
