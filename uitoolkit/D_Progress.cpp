/*
 * Draws a bar as a stack of pictures, each scaled horizontally to its value's share of a common
 * maximum. Setters store the value and _refresh turns it into scale and position. An animated
 * change stores the target at once but lets `shown` trail behind it, and _animate closes the gap
 * frame by frame until no part moves. So GetCurrentValue gives the target even while the bar is
 * still moving.
 */
#include "uitoolkit/D_Progress.h"

#include "engine/Sprite.h"
#include "uitoolkit/Picture.h"

using namespace engine;

constexpr float FramesToFill = 80;

// Direction, maximum and margin come first: AppendContent sizes the pictures by the margin, and
// SetContentValue clamps to the maximum.
D_Control* D_Progress::Clone() {
    auto* copy = autorelease(new D_Progress(_width(), _height()));
    copy->m_direction = m_direction;
    copy->m_maximum = m_maximum;
    copy->m_margin = m_margin;
    for (const Content& content : m_contents)
        if (!content.file.empty()) copy->AppendContent(content.type, content.file);
    copy->SetContentValue(GetCurrentValue());
    copy->AttributeClone(this);
    return copy;
}

bool D_Progress::AppendContent(D_CtrlImgType type, const std::string& file, int index) {
    // An index that names no existing part, such as the default -1, adds a part at the end.
    if (index < 0 || index >= int(m_contents.size())) {
        index = int(m_contents.size());
        m_contents.emplace_back();
    }
    Content& content = m_contents[index];
    removeChild(content.picture);
    // This also clears value and `shown`, so a replaced part is empty until its next value.
    content = {.type = type, .file = file, .picture = NineSlice::create()};
    content.picture->initWithFrame(FindPicture(type, content.file, this));
    content.picture->setAnchor({});
    content.picture->setContentSize(Size(_width() - m_margin, _height() - m_margin));
    content.picture->setScaleX(0);
    addChild(content.picture, index);
    return true;
}

void D_Progress::_refresh(Content& content, float value) {
    if (m_direction != Progress_FromLeft && m_direction != Progress_FromRight) return;
    // A maximum of 0 gives an empty bar instead of a division by zero. With width 104, margin 4
    // and a quarter filled from the right, the scale is 0.25 and x is 2 + 75 = 77, so the right
    // end stays at 102.
    const float part = m_maximum ? value / m_maximum : 0, length = _width() - m_margin;
    content.picture->setScaleX(part);
    content.picture->setPosition(m_margin / 2 + (m_direction == Progress_FromRight ? length * (1 - part) : 0),
                                 m_margin / 2);
}

void D_Progress::SetMaximum(int maximum) {
    m_maximum = maximum;
    for (Content& content : m_contents) {
        content.value = std::min(content.value, maximum);
        _refresh(content, content.value);
    }
}

void D_Progress::SetContentValue(int value, bool animated) {
    for (size_t i = 0; i < m_contents.size(); ++i) {
        Content& content = m_contents[i];
        if (animated) {
            // Starts from the old value, so this must precede the new one. A part already moving
            // goes on from where it is.
            if (!content.shown) content.shown = content.value;
            content.value = std::min(value, m_maximum);
        } else {
            SetContentValueAt(i, value);
        }
    }
    if (animated) schedule({this, &D_Progress::_animate});
}

void D_Progress::SetContentValueAt(size_t index, int value) {
    if (index >= m_contents.size()) return;
    Content& content = m_contents[index];
    content.value = std::min(value, m_maximum);
    // Ends a running animation of this part, which would otherwise draw over the new value.
    content.shown.reset();
    _refresh(content, content.value);
}

void D_Progress::_animate(float) {
    // The speed depends on the maximum, not on the distance: with a maximum of 100 a step is 1.25,
    // so going from 0 to 50 takes 40 frames.
    const float step = m_maximum / FramesToFill;
    bool isMoving = false;
    for (Content& content : m_contents) {
        if (!content.shown) continue;
        const float way = content.value - *content.shown;
        *content.shown += std::max(-step, std::min(way, step));
        // Drawn in whole units: 2.5 shows as 2.
        _refresh(content, int(*content.shown));
        if (*content.shown == content.value)
            content.shown.reset();
        else
            isMoving = true;
    }
    if (!isMoving) unschedule({this, &D_Progress::_animate});
}

void D_Progress::SetDirection(D_ProgressDir direction) {
    m_direction = direction;
    for (Content& content : m_contents) _refresh(content, content.value);
}

void D_Progress::ResetSize(int width, int height) {
    setContentSize(Size(width, height));
    for (Content& content : m_contents) {
        content.picture->setContentSize(Size(width, height));
        content.picture->setScaleX(1);
    }
}
