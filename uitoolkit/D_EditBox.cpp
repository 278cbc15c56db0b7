/*
 * Joins a text field, inset by a margin, with an optional stretched picture behind it. The picture
 * is a child only while the box is visible; m_box keeps it alive in between.
 */
#include "uitoolkit/D_EditBox.h"

#include "uitoolkit/D_Scale9Sprite.h"
#include "uitoolkit/Picture.h"

using namespace engine;

D_EditBox::D_EditBox(int width, int height, int marginX, int marginY, int fontSize, bool password)
    : D_Control(Kind_EditBox, width, height),
      m_field(autorelease(new D_TextField(width - 2 * marginX, height - 2 * marginY, fontSize))),
      m_fontSize(fontSize),
      m_margin(marginX, marginY) {
    m_field->setSecure(password);
    m_field->setPosition(m_margin);
    addChild(m_field);
}

// A copy, such as a picker's box, is a single line that fills the box; who uses it sets its limits.
D_Control* D_EditBox::Clone() {
    auto* copy = autorelease(new D_EditBox(_width(), _height(), 0, 0, 0, m_field->isSecure()));
    copy->AttributeClone(this);
    return copy;
}

void D_EditBox::SetBackground(const std::string& file) {
    if (m_box) removeChild(m_box);
    std::string found = file;
    m_box = autorelease(new D_Scale9Sprite);
    m_box->initWithFrame(FindPicture(Img_File, found, this));
    m_box->setAnchor({});
    m_box->setContentSize(getContentSize());
    // A hidden box only stores the picture, and setVisible(true) attaches it later.
    if (isVisible()) addChild(m_box, -1);
}

void D_EditBox::ReSetSize(Size size) {
    setContentSize(size);
    // The margin counts on both sides: a width of 200 with a margin of 10 leaves 180 for the
    // field.
    m_field->Resize(int(size.width - 2 * m_margin.x), int(size.height - 2 * m_margin.y));
}

void D_EditBox::setVisible(bool visible) {
    m_field->setVisible(visible);
    if (m_box && !visible) removeChild(m_box);
    // SetBackground may have attached the picture already, and a node can have only one parent.
    if (m_box && visible && !m_box->getParent()) addChild(m_box, -1);
    D_Control::setVisible(visible);
}
