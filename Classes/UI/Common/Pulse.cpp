/*
 * Restarts a label's beat from scale 1, because scaleBy multiplies the current scale and quick
 * calls would otherwise add up.
 */
#include "Classes/UI/Common/Pulse.h"

#include "engine/Action.h"
#include "uitoolkit/D_Label.h"

void Pulse(D_Label& label, const std::string& text, float growth) {
    label.stopAllActions();
    label.setVisible(true);
    label.SetText(text);
    label.setScale(1);
    label.runAction(engine::act::scaleBy(growth, 2));
    label.FadeOut(1);
}
