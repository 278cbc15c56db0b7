// The heroes of the alliance's Domain, as several of its screens show them.
#pragma once
#include "engine/Std.h"

class BaseFrame;
class D_Canvas;
class Hero;

namespace CityHeroPanel {

std::vector<Hero*> List();  // the best first
// Shows "PreImg" and "NextImg", which lead to the neighbours in the list.
void ShowArrows(D_Canvas& panel, const std::vector<Hero*>& heroes, const Hero* hero);
Hero* Neighbour(const std::vector<Hero*>& heroes, const Hero* hero, int by);  // null: no neighbour on that side

// Shows the hero's picture, name, level and stars. The button for his promotion shines if it is possible.
void Show(D_Canvas& panel, Hero* hero);
void Stop(D_Canvas& panel);

}  // namespace CityHeroPanel
