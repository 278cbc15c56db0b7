#pragma once
#include "engine/Std.h"

class D_Paths;
struct BattlePalacesMapCity;

// Shows a city, or another place, as the map of the present war does.
void ShowCity(D_Paths& screen, std::string_view image, const BattlePalacesMapCity& city);
