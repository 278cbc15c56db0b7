#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// One picture a status. Without a description it shows nothing.
class StaticNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("StaticNode::Play"); }
};
