#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Lets pictures drift.
class SimpleParticleNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("SimpleParticleNode::Play"); }
};
