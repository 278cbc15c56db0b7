/*
 * Shows a title and background that depend on the button's state, and turns touches into calls of
 * m_down and m_upInside. The setters change the stored looks, and show() then brings the look of
 * the present state to the child nodes. Touches and setEnabled() go through press(), which also
 * calls show() and animates the face.
 */
#include "engine/PushButton.h"

#include "engine/Action.h"
#include "engine/Director.h"

namespace engine {

PushButton::PushButton() : m_face(Node::create()), m_label(TextLabel::create("", 12)) {
    // Together with the position in the middle, this lets the face grow evenly to all sides.
    m_face->setAnchor({0.5f, 0.5f});
    m_face->setCascadeOpacity(true);
    m_face->setCascadeColor(true);
    m_face->addChild(m_label, 1);
    addChild(m_face);
    setCascadeOpacity(true);
    setCascadeColor(true);
    setTouchEnabled(true);
}

PushButton* PushButton::create(const std::string& title, float fontSize) {
    auto* button = autorelease(new PushButton);
    for (Look& look : button->m_looks) {
        look.title = title;
        look.fontSize = fontSize;
    }
    button->show();
    return button;
}

template <class F>
void PushButton::change(int states, F change) {
    // Bit i of `states` selects look i, so 5 changes the first and the third.
    for (size_t i = 0; i < m_looks.size(); ++i)
        if (states & 1 << i) change(m_looks[i]);
    show();
}

void PushButton::setBackground(NineSlice* background, int states) {
    change(states, [&](Look& look) { look.background = background; });
}

void PushButton::setTitle(const std::string& title, int states) {
    change(states, [&](Look& look) { look.title = title; });
}

void PushButton::setTitleColor(Color color, int states) {
    change(states, [&](Look& look) { look.color = color; });
}

void PushButton::setTitleSize(float fontSize, int states) {
    change(states, [&](Look& look) { look.fontSize = fontSize; });
}

std::string PushButton::getTitle() const { return look().title; }

void PushButton::setPreferredSize(Size size) {
    m_preferred = size;
    show();
}

void PushButton::setEnabled(bool enabled) {
    m_enabled = enabled;
    // Disabling also ends a press. m_enabled is set before, since press() calls show(), which must
    // already see the new state even if m_pressed stays the same.
    press(m_pressed && enabled);
}

const PushButton::Look& PushButton::look() const { return m_looks[!m_enabled ? 2 : m_pressed ? 1 : 0]; }

// A state without a background of its own shows the normal background.
void PushButton::show() {
    const Look& now = look();
    m_label->setText(now.title);
    m_label->setFontSize(now.fontSize);
    m_label->setColor(now.color);

    NineSlice* background = now.background ? now.background : m_looks[0].background;
    // m_background is a plain pointer. A look may just have dropped its reference to the old
    // background, but the face still holds it as a child until it is removed here.
    if (background != m_background) {
        m_face->removeChild(m_background);
        m_face->addChild(m_background = background);
    }
    const Size text = m_label->getContentSize(), picture = background ? background->getOriginalSize() : Size();
    // Each side is chosen for itself. With no preferred width, a text of 80 and a picture of 60
    // give 80.
    const Size size(m_preferred.width > 0 ? m_preferred.width : std::max(text.width, picture.width),
                    m_preferred.height > 0 ? m_preferred.height : std::max(text.height, picture.height));
    const Point middle = Point(size.width, size.height) / 2;
    setContentSize(size);
    m_face->setContentSize(size);
    m_face->setPosition(middle);
    m_label->setPosition(middle);
    if (!background) return;
    background->setPosition(middle);
    background->setContentSize(size);
}

void PushButton::press(bool pressed) {
    const bool changes = pressed != m_pressed;
    m_pressed = pressed;
    show();
    if (!changes || !m_zooms) return;
    // A running animation would otherwise go on setting the scale beside the new one.
    m_face->stopAllActions();
    m_face->runAction(act::scaleTo(0.05f, pressed ? 1.1f : 1));
}

void PushButton::registerWithTouchDispatcher() {
    constexpr int Priority = -5;
    Director::instance()->touches().add(this, Priority, true);
}

bool PushButton::isInside(const Touch* touch) const {
    // A transform that is flat has no inverse, so a touch couldn't be brought into the node's
    // coordinates.
    return !nodeToWorld().isFlat() && Rect(Point(), getContentSize()).contains(toNode(touch));
}

bool PushButton::onTouchBegan(Touch* touch) {
    if (!m_enabled || !isVisibleInTree() || !isInside(touch)) return false;
    press(true);
    if (m_down) m_down();
    return true;
}

void PushButton::onTouchMoved(Touch* touch) {
    // The button may have been disabled since the touch began. A finger that leaves and comes back
    // presses it again.
    const bool inside = m_enabled && isInside(touch);
    if (inside != m_pressed) press(inside);
}

void PushButton::onTouchEnded(Touch* touch) {
    // This is read first, because press(false) clears m_pressed. The handler runs last, when the
    // button already shows its released look.
    const bool clicked = m_pressed && isInside(touch);
    press(false);
    if (clicked && m_upInside) m_upInside();
}

void PushButton::onTouchCancelled(Touch*) { press(false); }

}  // namespace engine
