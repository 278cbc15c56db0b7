#pragma once
#include "engine/Geometry.h"

class D_Label;

// A new colour for a label: the light one if its own colour is light, since it lies on a dark ground then.
engine::Color ColorLike(engine::Color own, engine::Color light, engine::Color dark);

// For a label whose layout names no colour, which leaves it white.
void ColorIfPlain(D_Label& label, engine::Color color);
