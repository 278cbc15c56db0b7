#pragma once
#include "engine/Geometry.h"

class D_Control;
class INode;

namespace engine {
class Node;
}  // namespace engine

// Sparks fly from the middle of one control, or from a point of the screen, to the middle of another control.
struct SparkTimes {
    float flight = 0.5f, shown = 1;  // shown: until the last spark is taken away
};
void FlySparks(int node, D_Control& layer, const D_Control& from, const D_Control& to, SparkTimes seconds = {});
void FlySparks(int node, D_Control& layer, engine::Point from, const D_Control& to, SparkTimes seconds = {});
void FlyTo(INode* sparks, const D_Control& to, float seconds = 0.5f);  // null: no sparks, nothing happens

// A trail of sparks on an arc, from a point of the screen to the middle of a control.
constexpr float TrailSeconds = 0.8f;
void FlyTrail(engine::Node& layer, engine::Point from, const D_Control& to);
