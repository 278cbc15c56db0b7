#pragma once
#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/EffectNode4.h"

// An effect on another node, with a look for each direction. The look's statuses are counted from 1.
class EffectNode6 : public EffectNode4 {
  public:
    float MoveTo(float, float x, float y) override {
        const bool isTurned = i8(direction) > 0;
        Play(1 + (isTurned ? direction : ActionPlayer::GetDir(getPositionX(), getPositionY(), x, y)));
        return 0;
    }

  protected:
    void _Play(int number, float duration, bool loop, float speedUp) override {
        if (number > 0) EffectNode4::_Play(number - 1, duration, loop, speedUp);
    }
    int _innerStatus(int) const override { return 0; }
};
