#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Plays a scripted effect.
class EffectNode3 : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("EffectNode3::Play"); }
};
