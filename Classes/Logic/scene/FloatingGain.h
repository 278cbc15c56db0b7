#pragma once
#include "engine/Geometry.h"
#include "engine/Std.h"

class INode;

// "+120" that rises from a node of the city and fades.
void ShowFloatingGain(INode* node, int gain, engine::Color color, std::function<void()> ended = nullptr);
