// The orders in which heroes are listed, and the names of their pictures.
#pragma once
#include "engine/Std.h"

class Hero;

bool SortHero(const Hero* hero, const Hero* other);         // true: comes before the other
bool SortHeroCollect(const Hero* hero, const Hero* other);  // locked heroes first
std::string GetHeroNewAwakeResources(int awake);
