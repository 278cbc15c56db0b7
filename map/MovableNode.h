#pragma once
#include "map/DirectionNode.h"
#include "map/RoleNode.h"

// Has one animation, and points where it goes.
class MovableNode : public RoleNode {
  public:
    float MoveTo(float speedFactor, float x, float y) override {
        TurnTowards(this, x, y);
        return RoleNode::MoveTo(speedFactor, x, y);
    }
    void setScaleX(float) override {}  // never mirrored

  protected:
    void _Play(int, float duration, bool loop, float speedUp) override { RoleNode::_Play(0, duration, loop, speedUp); }
};
