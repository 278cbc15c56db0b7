#pragma once
#include "engine/Geometry.h"

class INode;

namespace engine {
class Node;
}

// The hand that shows where to touch. It comes from the lower right, or from where the window has room.
struct GuideHand {
    static float Reach();                                        // from the fingertip to its other end
    explicit GuideHand(engine::Point tip);                       // on the screen
    INode* Show(engine::Node& ground, engine::Point tip) const;  // null if the content has none
    bool fromLeft, fromAbove;
};
