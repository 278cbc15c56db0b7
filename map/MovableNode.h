#pragma once
#include "map/DirectionNode.h"
#include "map/RoleNode.h"

// A node with one animation, which points in the direction of its way.
class MovableNode : public RoleNode {
  public:
    float MoveTo(float speedFactor, float x, float y) override {
        TurnTowards(this, x, y);
        return RoleNode::MoveTo(speedFactor, x, y);
    }
    void setScaleX(float) override {}  // this node is never mirrored

  protected:
    void _Play(int, float duration, bool loop, float speedUp) override { RoleNode::_Play(0, duration, loop, speedUp); }
};
