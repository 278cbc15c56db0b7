#pragma once
#include "engine/Log.h"
#include "engine/Node.h"

// A light that circles around a control.
class EllipseMoveNode : public engine::Node {
  public:
    void PlayWhitTarget(engine::Node*, int, float, float) { Unbuilt("EllipseMoveNode::PlayWhitTarget"); }
};
