// The heroes of the alliance's city, as several of its screens show them.
#pragma once
#include "engine/Std.h"

class BaseFrame;
class D_Canvas;
class Hero;

namespace CityHeroPanel {

std::vector<Hero*> List();  // the best first
// Beside the others: "PreImg" and "NextImg" lead to them.
void ShowArrows(D_Canvas& panel, const std::vector<Hero*>& heroes, const Hero* hero);
Hero* Neighbour(const std::vector<Hero*>& heroes, const Hero* hero, int by);  // null: there is none

// His picture, name, level and stars; what can be promoted shines.
void Show(D_Canvas& panel, Hero* hero);
void Stop(D_Canvas& panel);

}  // namespace CityHeroPanel
