#include "engine/Label.h"

#include "engine/Log.h"

namespace engine {

TextLabel* TextLabel::create(const std::string& text, float fontSize, Size dimensions, Align horizontal,
                             Align vertical) {
    auto* label = autorelease(new TextLabel);
    label->init(text, fontSize, dimensions, horizontal, vertical);
    return label;
}
bool TextLabel::init(const std::string& text, float fontSize, Size dimensions, Align horizontal, Align vertical) {
    m_text = text;
    m_fontSize = fontSize;
    m_dimensions = dimensions;
    m_horizontal = horizontal;
    m_vertical = vertical;
    render();
    return true;
}
void TextLabel::setText(const std::string& text) {
    m_text = text;
    render();
}
void TextLabel::setFontSize(float size) { m_fontSize = size; }
void TextLabel::setDimensions(Size dimensions) { m_dimensions = dimensions; }
void TextLabel::setAlign(Align horizontal, Align vertical) { m_horizontal = horizontal, m_vertical = vertical; }
void TextLabel::render() { Unbuilt("TextLabel::render"); }

TextField::~TextField() = default;
bool TextField::attachWithIME() { return Unbuilt("TextField::attachWithIME"); }
bool TextField::detachWithIME() { return Unbuilt("TextField::detachWithIME"); }
void TextField::setSecure(bool secure) { m_secure = secure; }
void TextField::setText(const std::string& text) { TextLabel::setText(text); }
TextField* TextField::focused() { return Unbuilt("TextField::focused"); }
void TextField::insertText(const std::string&) { Unbuilt("TextField::insertText"); }
void TextField::deleteBackward() { Unbuilt("TextField::deleteBackward"); }

}  // namespace engine
