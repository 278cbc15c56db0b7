/*
 * Takes touches that fall within its own bounds while it is visible, and is registered for them
 * only between onEnter and onExit.
 */
#include "uitoolkit/D_Scale9Sprite.h"

#include "engine/Director.h"

using namespace engine;

constexpr int BackgroundPriority = -1;

void D_Scale9Sprite::onEnter() {
    Director::instance()->touches().add(this, BackgroundPriority, true);
    NineSlice::onEnter();
}

void D_Scale9Sprite::onExit() {
    Director::instance()->touches().remove(this);
    NineSlice::onExit();
}

bool D_Scale9Sprite::onTouchBegan(Touch* touch) {
    return isVisible() && Rect(Point(), getContentSize()).contains(toNode(touch));
}
