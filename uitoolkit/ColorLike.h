#pragma once
#include "engine/Geometry.h"

// A new colour for a label: the light one if its own colour is light, since it lies on a dark ground then.
engine::Color ColorLike(engine::Color own, engine::Color light, engine::Color dark);
