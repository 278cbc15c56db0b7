/*
 * Shows text as a sprite whose picture is made as late as possible. A setter that changes
 * something lays the text out at once, so the size is right immediately, but pixels are drawn only
 * before the next draw. Several changes in between thus cost one picture.
 */
#include "engine/TextLayout.h"

namespace engine {

TextLabel* TextLabel::create(const std::string& text, float fontSize, Size dimensions, Align horizontal,
                             Align vertical) {
    auto* label = autorelease(new TextLabel);
    label->init(text, fontSize, dimensions, horizontal, vertical);
    return label;
}

bool TextLabel::init(const std::string& text, float fontSize, Size dimensions, Align horizontal, Align vertical) {
    m_fontSize = fontSize;
    m_dimensions = dimensions;
    m_horizontal = horizontal;
    m_vertical = vertical;
    m_text = text;
    layOut();
    return true;
}

void TextLabel::setText(const std::string& text) {
    if (text == m_text) return;
    m_text = text;
    layOut();
}

void TextLabel::setFontSize(float size) {
    if (size == m_fontSize) return;
    m_fontSize = size;
    layOut();
}

void TextLabel::setDimensions(Size dimensions) {
    if (dimensions == m_dimensions) return;
    m_dimensions = dimensions;
    layOut();
}

void TextLabel::setAlign(Align horizontal, Align vertical) {
    if (horizontal == m_horizontal && vertical == m_vertical) return;
    m_horizontal = horizontal;
    m_vertical = vertical;
    layOut();
}

void TextLabel::layOut() {
    // A layout that is present means that the picture is still to be made; makePicture frees it
    // afterwards.
    m_layout = std::make_shared<TextLayout>(m_text, m_fontSize, m_dimensions, m_horizontal, m_vertical);
    setTexture(nullptr);
    setTextureRect(Rect(Point(), m_layout->getSize()));
}

void TextLabel::makePicture() {
    // The old layout is gone by now, so a lost texture needs a new one.
    if (m_texture && m_texture->isLost()) layOut();
    if (!m_layout) return;
    Image picture = m_layout->draw();
    m_layout.reset();
    if (!picture.width) return;
    const Size size = getContentSize();
    const float overhang = float(std::max(0, picture.height - int(size.height)));
    setTexture(Texture::create(std::move(picture)));
    // Size stays the label's, so updateShape centers the taller picture: 26 rows in a label of 20
    // start at -3.
    setTextureRect(Rect(0, 0, size.width, size.height + overhang), false, size);
}

void TextLabel::draw(Renderer& renderer) {
    makePicture();
    Sprite::draw(renderer);
}

}  // namespace engine
