/*
 * Starts an effect in the parent of a control and moves it to the control's middle, so it is seen
 * even while the control itself is hidden.
 */
#include "Classes/UI/Common/RevealLights.h"

#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "uitoolkit/D_Control.h"

int PlayInPlaceOf(const D_Control& place, u16 effect, float height) {
    UIEffectPlayer* effects = UIEffectPlayer::GetInstance();
    const int handle = effects->PlayEffect(effect, place.getParent());
    const engine::Size size = place.getContentSize();
    // For a place of 100 by 80 and height 5, the light stands 50 to the right of its position and
    // 45 above it.
    if (engine::Node* light = effects->getChild(handle))
        light->setPosition(place.getPosition() + engine::Point(size.width / 2, size.height / 2 + height));
    return handle;
}
