#pragma once
#include "map/EffectNode4.h"

// Plays a scripted effect that turns as it moves.
class EffectNode6 : public EffectNode4 {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("EffectNode6::Play"); }
};
