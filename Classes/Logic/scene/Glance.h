#pragma once
#include "engine/Geometry.h"

class NormalMap;

// Shows the place where something begins, and then the middle of the map, where it leads. If the player drags the map
// meanwhile, the view stays there.
void GlanceAt(NormalMap& map, engine::Point place);
