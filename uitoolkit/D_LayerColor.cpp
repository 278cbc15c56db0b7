/*
 * Shows an engine rectangle as a control and clones it with its present size, colour and opacity,
 * not those it began with.
 */
#include "uitoolkit/D_LayerColor.h"

using namespace engine;

D_LayerColor::D_LayerColor(Size size, Color color, u8 opacity)
    : D_Control(Kind_LayerColor, size.width, size.height), m_rect(ColorRect::create(color, opacity, size)) {
    addChild(m_rect);
}

D_Control* D_LayerColor::Clone() {
    auto* copy = autorelease(new D_LayerColor(getContentSize(), getColor(), getOpacity()));
    copy->AttributeClone(this);
    return copy;
}
