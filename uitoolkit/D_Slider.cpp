/*
 * Turns touches into a whole number and shows it as a filled bar with a thumb. A touch goes
 * through _setFromTouch and valueForLocation to SetContentValue, which bounds the value, draws it
 * with _showValue and then tells the listener. Without a bar picture the value is still stored,
 * but nothing is drawn and the listener is not called.
 */
#include "uitoolkit/D_Slider.h"

#include "engine/Sprite.h"
#include "uitoolkit/Picture.h"

using namespace engine;

D_Slider::D_Slider(int width, int height) : D_Control(Kind_Slider, width, height) { SetTouchEnable(true); }

D_Control* D_Slider::Clone() {
    auto* copy = autorelease(new D_Slider(_width(), _height()));
    copy->m_direction = m_direction;
    // The limits must stand before SetContentValue, which would otherwise bound the value by the
    // defaults. The listener is not copied.
    copy->m_maximum = m_maximum;
    copy->m_minimum = m_minimum;
    copy->SetProBackground(Img_File, m_proBackgroundFile);
    copy->SetContentImage(Img_File, m_content.file);
    copy->SetBarImage(Img_File, m_thumbFile);
    copy->SetContentValue(m_value);
    copy->AttributeClone(this);
    return copy;
}

void D_Slider::SetContentImage(D_CtrlImgType type, const std::string& name) {
    if (name.empty()) return;
    m_content.Set(this, type, name, m_direction);
    _showValue();
}

void D_Slider::SetProBackground(D_CtrlImgType type, const std::string& name) {
    if (type == Img_None || name.empty()) return;
    m_proBackgroundFile = name;
    ReplacePicture(m_proBackground, type, m_proBackgroundFile, this, getContentSize(), -1);
}

// Touches count within the thumb's height, and up to half a thumb beyond either end.
void D_Slider::SetBarImage(D_CtrlImgType type, const std::string& name) {
    if (name.empty()) return;
    m_thumbFile = name;
    removeChild(m_thumb);
    m_thumb = Sprite::create(FindPicture(type, m_thumbFile, this));
    // The thumb starts at the empty end; the next _showValue moves it to the value.
    m_thumb->setPosition(m_direction == Progress_FromRight ? _width() : 0, _height() / 2);
    addChild(m_thumb);
    const Size thumb = m_thumb->getContentSize();
    const float height = std::max<float>(thumb.height, _height());
    // A thumb of 40 by 60 on a slider of 200 by 20 gives an area that starts at (-20, -20) and is
    // 240 wide and 60 high.
    setRectTouch(Rect(-thumb.width / 2, (_height() - height) / 2, _width() + thumb.width, height));
}

void D_Slider::SetDirection(D_ProgressDir direction) {
    m_direction = direction;
    m_content.Place(this, direction);
}

void D_Slider::SetContentValue(int value) {
    if (value == m_value) return;
    m_value = std::max(std::min(value, m_maximum), m_minimum);
    if (!_showValue()) return;
    // Calls a copy, so that the listener can replace m_changed while it runs.
    if (const auto changed = m_changed) changed(this);
}

// False if the slider has no picture yet.
bool D_Slider::_showValue() {
    if (!m_content.sprite || !m_content.sprite->getTexture()) return false;
    // Measured from zero, not from m_minimum: with limits of 20 and 100, the value 20 fills a
    // fifth.
    const float part = m_maximum ? std::max(float(m_value) / m_maximum, 0.f) : 0;
    m_content.Show(m_direction, part);
    if (m_thumb && m_direction == Progress_FromLeft) m_thumb->setPositionX(part * _width());
    if (m_thumb && m_direction == Progress_FromRight) m_thumb->setPositionX((1 - part) * _width());
    return true;
}

int D_Slider::valueForLocation(Point location) const {
    // Adding a half rounds to the nearest number: with width 200 and maximum 100, x = 51 gives 26.
    const int value = _width() ? int(m_maximum * location.x / _width() + 0.5f) : 0;
    return std::max(std::min(value, m_maximum), m_minimum);
}

void D_Slider::_setFromTouch(const Touch* touch) {
    const Point location = toNode(touch);
    // The touch area reaches past both ends, so x is first brought back onto the bar.
    SetContentValue(valueForLocation({std::max(0.f, std::min<float>(location.x, _width())), location.y}));
}

bool D_Slider::onTouchBegan(Touch* touch) {
    if (!D_Control::onTouchBegan(touch)) return false;
    _setFromTouch(touch);
    return true;
}

void D_Slider::onTouchMoved(Touch* touch) { _setFromTouch(touch); }

void D_Slider::onTouchEnded(Touch* touch) {
    if (!m_pressed || !_isCanTouchBegan(touch)) return;
    _setFromTouch(touch);
    _touchUpEvt();
    m_pressed = false;
}
