// The heroes that a player shows on his card, with free places up to six.
#pragma once
#include "uitoolkit/D_ListBox_Binder.h"

class BaseFrame;
class Hero;

using ShownHeroes = D_ListBox_Binder<Hero*>;
void BindShownHeroes(ShownHeroes& list, BaseFrame* screen, const char* path, std::function<void(int place)> open);
void FillShownHeroes(ShownHeroes& list, std::vector<Hero*> heroes);
