#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A scripted effect that stretches to its target.
class StretchingNode2 : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("StretchingNode2::Play"); }
};
