/*
 * Holds the line settings shared by the whole game and the state of outline text labels and text
 * fields. TextLabel::create() makes an autoreleased label and passes its arguments to init(),
 * which stores them and ends with render(). A later setText() takes the same way through render(),
 * while the setters for size, dimensions and alignment only store their values.
 */
#include "engine/Label.h"

#include "engine/Log.h"

namespace engine {

// The settings are made at the first call. Callers get a reference, so what one of them writes
// holds for all.
LineSettings& lineSettings() {
    static LineSettings settings;
    return settings;
}

int utf8Length(std::string_view) { return Unbuilt("utf8Length"); }
bool isSpace(char16_t) { return Unbuilt("isSpace"); }
void trimEnd(std::u16string&) { Unbuilt("trimEnd"); }

struct BitmapLabel::Font {};
BitmapLabel* BitmapLabel::create(const std::string&, const std::string&, float, Align) {
    return Unbuilt("BitmapLabel::create");
}
bool BitmapLabel::init(const std::string&, const std::string&, float, Align) { return Unbuilt("BitmapLabel::init"); }
void BitmapLabel::setText(const std::string&) { Unbuilt("BitmapLabel::setText"); }
void BitmapLabel::setWidth(float) { Unbuilt("BitmapLabel::setWidth"); }
void BitmapLabel::setAlign(Align) { Unbuilt("BitmapLabel::setAlign"); }
void BitmapLabel::setBreakWithoutSpace(bool) { Unbuilt("BitmapLabel::setBreakWithoutSpace"); }
float BitmapLabel::getLineHeight() const { return Unbuilt("BitmapLabel::getLineHeight"); }
void BitmapLabel::dropFonts() { Unbuilt("BitmapLabel::dropFonts"); }
void BitmapLabel::updateLabel() { Unbuilt("BitmapLabel::updateLabel"); }
void BitmapLabel::show(const std::u16string&) { Unbuilt("BitmapLabel::show"); }

TextLabel* TextLabel::create(const std::string& text, float fontSize, Size dimensions, Align horizontal,
                             Align vertical) {
    auto* label = autorelease(new TextLabel);
    label->init(text, fontSize, dimensions, horizontal, vertical);
    return label;
}
// All fields are stored before render(), so that it finds the complete state and not the defaults
// of the class.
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
// The qualified name matters: setText() is virtual, and a plain call would end up here again
// without end. m_input, which getInput() returns, stays as it is.
void TextField::setText(const std::string& text) { TextLabel::setText(text); }
TextField* TextField::focused() { return Unbuilt("TextField::focused"); }
void TextField::insertText(const std::string&) { Unbuilt("TextField::insertText"); }
void TextField::deleteBackward() { Unbuilt("TextField::deleteBackward"); }

}  // namespace engine
