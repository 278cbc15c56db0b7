/*
 * Turns a whole number into the share of a picture that is drawn. SetContentValue caps and stores
 * the number, then passes the fraction to SetPlanValue; RunContentToValue takes the same path on
 * every tick of its animation. The shield is a second picture placed by measuring the drawn bar,
 * so it has to be set after the bar's value and again when that value moves.
 */
#include "uitoolkit/D_ProgressEx.h"

#include "engine/Action.h"
#include "engine/Sprite.h"
#include "uitoolkit/Picture.h"

using namespace engine;

constexpr int MostSteps = 100;
constexpr float StepSeconds = 0.001f;

D_Control* D_ProgressEx::Clone() {
    auto* copy = autorelease(new D_ProgressEx(_width(), _height()));
    // Direction and maximum go first: the picture is set up with the one, and SetContentValue caps
    // by the other. The color needs the sprite that SetContentImage makes. A shield is not copied.
    copy->m_direction = m_direction;
    copy->m_maximum = m_maximum;
    copy->SetContentImage(m_contentType, m_content.file);
    copy->SetProBackground(m_proBackgroundType, m_proBackgroundFile);
    if (m_content.sprite) copy->SetContentColor(m_content.sprite->getColor());
    copy->SetContentValue(m_value);
    copy->AttributeClone(this);
    return copy;
}

void D_ProgressEx::SetContentImage(D_CtrlImgType type, const std::string& name) {
    if (name.empty()) return;
    m_contentType = type;
    m_content.Set(this, type, name, m_direction);
    EliminateShield();
}

void D_ProgressEx::SetProBackground(D_CtrlImgType type, const std::string& name) {
    if (type == Img_None || name.empty()) return;
    m_proBackgroundType = type;
    m_proBackgroundFile = name;
    ReplacePicture(m_proBackground, type, m_proBackgroundFile, this, getContentSize(), -1);
}

void D_ProgressEx::SetContentColor(Color color) {
    if (m_content.sprite) m_content.sprite->setColor(color);
}

void D_ProgressEx::SetDirection(D_ProgressDir direction) {
    m_direction = direction;
    m_content.Place(this, direction);
}

void D_ProgressEx::SetContentValue(int value) {
    m_value = std::min(value, m_maximum);
    // The cast keeps the fraction: 30 of 100 gives 0.3, where whole numbers would give 0. A
    // maximum of 0 shows an empty bar instead of dividing by it.
    SetPlanValue(m_maximum ? float(m_value) / m_maximum : 0);
}

void D_ProgressEx::SetPlanValue(float fraction) { m_content.Show(m_direction, std::max(fraction, 0.f)); }

// Moves the bar in equal steps of a thousandth of a second, at most a hundred. A full bar is emptied at once.
void D_ProgressEx::RunContentToValue(int target) {
    if (m_content.sprite) m_content.sprite->stopAllActions();
    if (target == 0 || target == m_value) return SetContentValue(target);
    if (!m_content.sprite || !m_content.sprite->getTexture()) return;
    if (m_value >= m_maximum) return SetContentValue(target);
    // A way of 250 gives a step of 3 and 84 steps, so it takes 0.084 seconds; a way of 40 takes 40
    // steps of 1. The start is kept in `from`, because each tick overwrites m_value.
    const int from = m_value, way = target - from, step = (std::abs(way) + MostSteps - 1) / MostSteps;
    const int steps = (std::abs(way) + step - 1) / step;
    m_content.sprite->runAction(act::during(
        steps * StepSeconds, [=, this](float progress) { SetContentValue(from + int(std::lround(way * progress))); }));
}

void D_ProgressEx::ResetSize(int width, int height) {
    setContentSize(Size(width, height));
    if (!m_content.sprite) return;
    const Size picture = m_content.whole.size;
    m_content.sprite->setScaleX(width / picture.width);
    m_content.sprite->setScaleY(height / picture.height);
    m_content.Place(this, m_direction);
}

void D_ProgressEx::ActivateShield() {
    // No shield is made without a bar picture; SetShield relies on this when it measures
    // m_content.sprite.
    if (!m_content.sprite || m_shield.sprite) return;
    m_shield.Set(this, Img_File, "ui/res/pro3/pro_hero2.png", Progress_FromRight);
    m_shield.Show(Progress_FromRight, 0);
}

// The shield begins where the bar ends. If there is no room, it lies over the bar's right end.
void D_ProgressEx::SetShield(int value) {
    if (value <= 0) return EliminateShield();
    ActivateShield();
    if (!m_shield.sprite || !m_shield.sprite->getTexture() || !m_maximum) return;
    m_shieldValue = value;
    m_shield.Show(Progress_FromRight, float(value) / m_maximum);
    const float filled = m_content.sprite->boundingBox().size.width;
    // In a control 200 wide, a bar of 120 and a shield of 60 fit, so the shield starts at the
    // bar's end. A bar of 160 would need 220, so the shield is anchored by its right edge at 200.
    const bool fits = m_shield.sprite->boundingBox().size.width + filled < _width();
    const float end = m_content.sprite->getPositionX() + filled;
    m_shield.sprite->setAnchor(fits ? Point(0, 0.5f) : Point(1, 0.5f));
    m_shield.sprite->setPosition(fits ? end : _width(), _height() / 2.f);
}

void D_ProgressEx::ModifyShield(int delta) {
    // A sum of zero or less removes the shield, by way of SetShield.
    if (m_shield.sprite) SetShield(m_shieldValue + delta);
}

void D_ProgressEx::EliminateShield() {
    removeChild(std::exchange(m_shield.sprite, nullptr));
    m_shieldValue = 0;
}
