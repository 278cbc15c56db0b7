#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Plays the effect file of its own id.
class EffectNode2 : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("EffectNode2::Play"); }
};
