#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Plays a scripted effect that can move.
class EffectNode4 : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("EffectNode4::Play"); }
};
