/*
 * Edits one string, m_whole, and shows the part of it that fits. Keyboard input and SetText change
 * m_whole and then call _reSetText, which picks the shown part by m_offset and has _resetCursor
 * place the caret. Touches open and close the keyboard, whose callbacks switch the caret and the
 * tip. The length limit counts bytes, so a cut is followed by CutInvalidUTF8Tail.
 */
#include "uitoolkit/D_TextField.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr int Priority = -9;
constexpr float LineHeight = 1.3f;  // times the font size
constexpr float CaretWidth = 4, BlinkSeconds = 0.25f;
constexpr int TipIndent = 10;

D_TextField::D_TextField(int width, int height, int fontSize)
    : m_width(width), m_height(height), m_multiline(fontSize >= 1), m_caret(ColorRect::create({0, 0, 0}, 255, {})) {
    const bool fromRight = IsArial();
    // A single line gets its font size from the height: 40 / 1.3 gives 30.
    init("", m_multiline ? fontSize : int(height / LineHeight), {}, fromRight ? Align::Right : Align::Left,
         fromRight && !m_multiline ? Align::Bottom : Align::Top);
    setAnchor({});
    setDelegate(this);
    m_caret->setContentSize(Size(CaretWidth, getFontSize()));
    m_caret->setAnchor({fromRight ? 1.f : 0.f, 0});
    m_caret->setPosition(fromRight ? width : 0, 0);
    m_caret->setVisible(false);
    m_caret->runAction(act::forever(act::sequence({act::fadeOut(BlinkSeconds), act::fadeIn(BlinkSeconds)})));
    addChild(m_caret);
}

void D_TextField::Resize(int width, int height) {
    m_width = width;
    m_height = height;
    m_multiline = false;
    setFontSize(int(height / LineHeight));
    m_caret->setContentSize(Size(CaretWidth, getFontSize()));
    // Builds the tip anew at the field's font size, so a size from SetTipSize is lost, while the
    // colour is kept in m_tipColor.
    SetTip(m_tip);
    _reSetText();
}

void D_TextField::SetText(const std::string& text) {
    // The cut may fall inside a character, whose remaining bytes the next line drops.
    m_whole = m_maxLength >= 0 ? text.substr(0, m_maxLength) : text;
    CutInvalidUTF8Tail(m_whole);
    m_offset = 0;
    _reSetText();
    _showTip(false);
}

// Arabic and Persian keyboards have digits of their own.
static std::string latinDigitsIn(std::string_view text) {
    std::string digits;
    // Each zero starts a run of ten digits: U+0663 lies 3 above U+0660 and becomes '3'. Other
    // characters are dropped.
    for (char32_t c : utf32(text))
        for (char32_t zero : {U'0', U'\u0660', U'\u06f0'})
            if (c >= zero && c <= zero + 9) digits += char('0' + (c - zero));
    return digits;
}

bool D_TextField::onTextFieldInsertText(TextField*, const char* text, int length) {
    const std::string_view typed(text, size_t(length));
    for (char c : m_numberOnly ? latinDigitsIn(typed) : std::string(typed)) {
        // With 511 of 512 bytes used, only the first byte of a three-byte character gets in, and
        // CutInvalidUTF8Tail takes it out again.
        if (m_maxLength >= 0 && m_whole.size() >= size_t(m_maxLength)) break;
        if (c != '\n') m_whole += c;
    }
    CutInvalidUTF8Tail(m_whole);
    _reSetText();
    _showTip(true);  // the screen may have emptied the field while the keyboard was open
    return true;
}

bool D_TextField::onTextFieldDeleteBackward(TextField*, const char*, int) {
    // UTF-8 continuation bytes have the form 10xxxxxx. They go first and the lead byte after them,
    // so one press removes one whole character.
    const auto isInsideCharacter = [](char c) { return (c & 0xC0) == 0x80; };
    while (!m_whole.empty() && isInsideCharacter(m_whole.back())) m_whole.pop_back();
    if (!m_whole.empty()) m_whole.pop_back();
    _reSetText();
    return true;
}

static size_t firstCharacter(std::string_view text) {
    size_t end = 1;
    while (end < text.size() && (text[end] & 0xC0) == 0x80) ++end;
    return end;
}

// Of a line that is too long, the end is shown. When the player has deleted all that was shown, the line shows from its
// beginning.
void D_TextField::_reSetText() {
    if (m_offset >= m_whole.size()) m_offset = 0;
    // The empty size lets a single line take its natural width, which the loop below measures.
    setDimensions(m_multiline ? Size(m_width, m_height) : Size());
    setText(m_whole.substr(m_offset));
    while (!m_multiline && int(getContentSize().width) > m_width && m_offset < m_whole.size()) {
        // Drops a whole character from the front, so that the shown text starts at a character's
        // first byte.
        m_offset += firstCharacter(std::string_view(m_whole).substr(m_offset));
        setText(m_whole.substr(m_offset));
    }
    _resetCursor();
}

void D_TextField::_resetCursor() {
    // Read before setDimensions below gives a right-aligned line the size of the field again.
    const float width = m_whole.empty() ? 0 : getContentSize().width;
    m_caret->setPosition(IsArial() ? std::max(m_width - width, 0.f) : std::floor(width), 0);
    if (IsArial() && !m_multiline) setDimensions(Size(m_width, m_height));
}

void D_TextField::SetTip(const std::string& tip) {
    m_tip = tip;
    removeChild(m_tipLabel);
    m_tipLabel = autorelease(new D_Label(m_width, m_height));
    m_tipLabel->SetBmpFont("font_2.fnt", false);
    m_tipLabel->SetFontSize(getFontSize());
    m_tipLabel->SetColor(m_tipColor);
    m_tipLabel->SetHorizontalAlignment(IsArial() ? Text_Right : Text_Left);
    m_tipLabel->setPosition(IsArial() ? -TipIndent : TipIndent, 0);
    addChild(m_tipLabel);
    m_tipLabel->SetText(tip, true);
    _showTip(false);
}

void D_TextField::SetTipColor(Color color) {
    // Without a tip label the colour isn't stored either, so SetTip has to come first.
    if (!m_tipLabel) return;
    m_tipColor = color;
    m_tipLabel->SetColor(color);
}

void D_TextField::SetTipSize(float size) {
    if (!m_tipLabel) return;
    m_tipLabel->SetFontSize(size);
    m_tipLabel->ReflashFont();
}

void D_TextField::_showTip(bool typing) {
    if (m_tipLabel) m_tipLabel->setVisible(!typing && !m_tip.empty() && m_whole.empty());
}

void D_TextField::onEnter() {
    Director::instance()->touches().add(this, Priority, true);
    TextField::onEnter();
}

void D_TextField::onExit() {
    Director::instance()->touches().remove(this);
    TextField::onExit();
    detachWithIME();  // a phone's keyboard would stay over the next screen
}

bool D_TextField::_isInTextField(const Touch* touch) const {
    return Rect(0, 0, m_width, m_height).contains(toNode(touch));
}

bool D_TextField::onTouchBegan(Touch* touch) {
    const auto* box = dynamic_cast<const D_Control*>(getParent());
    if (!isVisible() || !m_editEnable || (box && !box->IsFrameEnable())) return false;
    if (_isInTextField(touch)) return true;
    // A touch outside closes the keyboard but isn't claimed.
    detachWithIME();
    return false;
}

// The keyboard opens when the finger is lifted inside the field; a finger that has slid out closes
// it instead.
void D_TextField::onTouchEnded(Touch* touch) { _isInTextField(touch) ? attachWithIME() : detachWithIME(); }

bool D_TextField::onTextFieldAttachWithIME(TextField*) {
    m_caret->setVisible(!m_multiline);
    _showTip(true);
    m_onInput = true;
    return false;
}

bool D_TextField::onTextFieldDetachWithIME(TextField*) {
    m_caret->setVisible(false);
    _showTip(false);
    // m_onInput stays true here until SetIsInput clears it. A field that is no longer running
    // doesn't report its text.
    if (m_typed && isRunning()) m_typed();
    return false;
}
