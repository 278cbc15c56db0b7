/*
 * Rocks a chest with swings that grow smaller, in rounds of 3.5 seconds, until the next call stops
 * it.
 */
#include "Classes/Logic/Tools/ShakeChest.h"

#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

namespace act = engine::act;

void ShakeChest(D_Control& chest, bool isFull) {
    chest.stopAllActions();
    // A shake that was stopped halfway would leave the chest tilted.
    chest.setRotation(0);
    if (!isFull) return;
    chest.runAction(
        act::forever(act::sequence({act::delay(0.2f), act::rotateTo(0.3f, -30), act::rotateTo(0.3f, 25),
                                    act::rotateTo(0.2f, -20), act::rotateTo(0.2f, 15), act::rotateTo(0.1f, -10),
                                    act::rotateTo(0.1f, 5), act::rotateTo(0.1f, 0), act::delay(2)})));
}
