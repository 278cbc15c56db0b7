#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A comet without a body.
class CometNode3 : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("CometNode3::Play"); }
};
