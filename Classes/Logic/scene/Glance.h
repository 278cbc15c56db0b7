#pragma once
#include "engine/Geometry.h"

class NormalMap;

// Shows where something begins, and then the middle again, where it leads to. Who drags the map meanwhile stays there.
void GlanceAt(NormalMap& map, engine::Point place);
