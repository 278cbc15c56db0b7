#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A comet that leads its tail.
class CometNode2 : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("CometNode2::Play"); }
};
