// Movements that always start from the beginning, even if the control is still moving.
#pragma once
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

namespace moves {

inline void play(D_Control* control, std::initializer_list<engine::IntervalAction*> steps) {
    control->stopAllActions();
    control->runAction(engine::act::sequence(steps));
}
inline void appear(D_Control* control, float after) {
    control->setVisible(false);
    play(control, {engine::act::delay(after), engine::act::show()});
}

}  // namespace moves
