#pragma once
#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/EffectNode2.h"

// An effect with a look for each direction.
class EffectNode5 : public EffectNode2 {
  public:
    float MoveTo(float, float x, float y) override {
        const bool isTurned = i8(direction) > 0;
        Play(isTurned ? direction : ActionPlayer::GetDir(getPositionX(), getPositionY(), x, y));
        return 0;
    }
};
