#pragma once
#include "map/EffectNode2.h"

// Plays the effect file of its own id, behind the others.
class EffectNode5 : public EffectNode2 {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("EffectNode5::Play"); }
};
