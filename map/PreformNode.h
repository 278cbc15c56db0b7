#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Moves pieces of one texture along prepared tracks.
class PreformNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("PreformNode::Play"); }
};
