/*
 * Keeps a badge above other screens and moves it to one of several places prepared in the layout.
 */
#include "Classes/UI/System/VN18Frame.h"

#include "uitoolkit/D_Frame.h"

void VN18Frame::_initUI() {
    constexpr int OverAllScreens = 9998;
    GetRoot()->ZOrder(OverAllScreens);
}

void VN18Frame::SetVisiblePosition(int anchor) {
    D_Control* badge = IsShow() ? Get("TipBtn") : nullptr;
    // The tag remembers the last anchor, so repeated calls change nothing.
    if (!badge || badge->getTag() == anchor) return;
    const D_Control* place = GetControl(FormatText("Canvas%d", {anchor}));
    badge->setPosition((place ? place : Get("Canvas1"))->getPosition());
    badge->setTag(anchor);
}
