#pragma once
#include "engine/Action.h"

// Moves a thing by `way` on a curve that is drawn to two points beside it, all three seen from where the thing is now.
inline engine::IntervalAction* CurveBy(engine::Node* thing, float seconds, engine::Point first, engine::Point second,
                                       engine::Point way) {
    return engine::act::during(seconds, [=, start = thing->getPosition()](float t) {
        const float left = 1 - t;
        thing->setPosition(start + first * (3 * left * left * t) + second * (3 * left * t * t) + way * (t * t * t));
    });
}
