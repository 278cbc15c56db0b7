/*
 * Wraps the engine's push button in a control. The push button's own touch handling is off: the
 * control gets the touch, decides with the base class whether it counts, and passes it on so that
 * the look follows. The base class raises the click. The names of the pictures are kept here for
 * Clone().
 */
#include "uitoolkit/D_Button.h"

#include "engine/PushButton.h"
#include "uitoolkit/Picture.h"

using namespace engine;

constexpr int AllStates = PushButton::Normal | PushButton::Highlighted | PushButton::Disabled | PushButton::Selected;

D_Button::D_Button(int width, int height, const std::string& title)
    : D_Control(Kind_Button, width, height), m_widget(PushButton::create(title, height * 0.5f)) {
    m_widget->setTouchEnabled(false);
    m_widget->setAnchor({});
    m_widget->setPreferredSize(Size(width, height));
    addChild(m_widget);
    SetTouchEnable(true);
}

D_Control* D_Button::Clone() {
    auto* copy = autorelease(new D_Button(_width(), _height(), GetText()));
    if (!m_normal.empty()) copy->SetNormalImg(m_normal);
    if (!m_highlighted.empty()) copy->SetHighlightedImg(m_highlighted);
    if (!m_disabled.empty()) copy->SetDisabledImg(m_disabled);
    copy->AttributeClone(this);
    return copy;
}

void D_Button::_setImage(const std::string& file, int state) {
    std::string found = file;
    NineSlice* background = NineSlice::create();
    // If no background can be made from the picture, the state keeps its former one. The name is
    // stored all the same, so Clone() tries it again.
    if (background->initWithFrame(FindPicture(Img_File, found, this))) m_widget->setBackground(background, state);
}

void D_Button::SetImage(const std::string& file) {
    SetNormalImg(file);
    SetHighlightedImg(file);
    SetDisabledImg(file);
}

void D_Button::SetNormalImg(const std::string& file) { _setImage(m_normal = file, PushButton::Normal); }
void D_Button::SetHighlightedImg(const std::string& file) { _setImage(m_highlighted = file, PushButton::Highlighted); }
void D_Button::SetDisabledImg(const std::string& file) { _setImage(m_disabled = file, PushButton::Disabled); }

void D_Button::SetText(const std::string& text) { m_widget->setTitle(text, AllStates); }
std::string D_Button::GetText() const { return m_widget->getTitle(); }
void D_Button::SetTextColor(Color color) { m_widget->setTitleColor(color, AllStates); }
void D_Button::SetFontSize(int size) { m_widget->setTitleSize(size, AllStates); }
void D_Button::SetZoomOnTouchDown(bool zoom) { m_widget->setZoomOnTouchDown(zoom); }
// m_enabled of the base class stays as it was; onTouchBegan() asks the push button instead.
void D_Button::SetEnabled(bool enabled) { m_widget->setEnabled(enabled); }

bool D_Button::onTouchBegan(Touch* touch) {
    if (!m_widget->isEnabled() || !D_Control::onTouchBegan(touch)) return false;
    m_widget->onTouchBegan(touch);
    // The base class only notes the press, so Evt_Down is raised here.
    _touchDownEvt();
    return true;
}

void D_Button::onTouchMoved(Touch* touch) { m_widget->onTouchMoved(touch); }

void D_Button::onTouchEnded(Touch* touch) {
    // Comes before the base class, so that the push button has finished its touch when the click
    // handlers run.
    m_widget->onTouchEnded(touch);
    D_Control::onTouchEnded(touch);
}

void D_Button::onTouchCancelled(Touch* touch) {
    m_widget->onTouchCancelled(touch);
    D_Control::onTouchCancelled(touch);
}
