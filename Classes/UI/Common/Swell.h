#pragma once
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

// A window that opens grows a little, and back.
inline void Swell(D_Control& window) {
    constexpr float Time = 0.1f, Growth = 1.06f;
    window.stopAllActions();
    window.setScale(1);
    window.runAction(engine::act::sequence({engine::act::scaleTo(Time, Growth), engine::act::scaleTo(Time, 1)}));
}
