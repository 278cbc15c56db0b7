#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A particle system.
class ParticleNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("ParticleNode::Play"); }
};
