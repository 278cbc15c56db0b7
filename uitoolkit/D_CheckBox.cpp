/*
 * Draws a box from a background picture and a filler picture. The filler's type, name and size are
 * stored for Clone(), and m_checked decides whether the filler shows, whether it is set before or
 * after the picture.
 */
#include "uitoolkit/D_CheckBox.h"

#include "engine/Sprite.h"
#include "uitoolkit/Picture.h"

using namespace engine;

D_Control* D_CheckBox::Clone() {
    auto* copy = autorelease(new D_CheckBox(_width(), _height()));
    copy->SetFiller(m_fillerType, m_fillerName, m_fillerWidth, m_fillerHeight);
    copy->AttributeClone(this);
    return copy;
}

void D_CheckBox::SetFiller(D_CtrlImgType type, const std::string& name, int width, int height) {
    if (name.empty()) return;
    m_fillerType = type;
    m_fillerName = name;
    m_fillerWidth = width;
    m_fillerHeight = height;
    ReplacePicture(m_filler, type, m_fillerName, this, Size(width, height));
    // Centres the filler: one 24 wide in a box 40 wide starts at 8.
    m_filler->setPosition((_width() - width) / 2.f, (_height() - height) / 2.f);
    m_filler->setVisible(m_checked);
}

void D_CheckBox::SetBackground(D_CtrlImgType type, const std::string& name) {
    if (name.empty()) return;
    m_backType = type;
    m_backName = name;
    ReplacePicture(m_back, type, m_backName, this, getContentSize(), -1);
}

void D_CheckBox::SetChecked(bool checked) {
    m_checked = checked;
    if (m_filler) m_filler->setVisible(checked);
}

bool D_CheckBox::onTouchBegan(Touch* touch) {
    if (!_isCanTouchBegan(touch)) return false;
    SetChecked(!m_checked);
    // The touch is claimed, but m_pressed stays unset, so no click follows.
    return true;
}
