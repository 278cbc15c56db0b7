#pragma once
#include "map/ActionNode.h"

float TurnTowards(INode* node, float x, float y);  // the picture's top points to (x, y); returns 0 seconds
float FaceTowards(INode* node, float x, float y);  // like TurnTowards; a node that is at (x, y) keeps to its direction

// A node that plays once and points at its target.
class DirectionNode : public Kq_SAME_NAME::ActionNode {
  public:
    DirectionNode() { moveType = 1; }
    float MoveTo(float, float x, float y) override { return TurnTowards(this, x, y); }
    void SetMoveEndEvent(Event event) override { SetPlayStopEvent(event); }

  protected:
    bool _loops() const override { return false; }
};
