#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A flyer that starts late and ends in an effect.
class DelayFlyerNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("DelayFlyerNode::Play"); }
};
