#include "engine/Jni.h"
#include "engine/Label.h"

namespace engine {

static TextField* s_focused = nullptr;
static bool s_isShown = false;  // the keyboard, as far as the application layer was told
static bool s_isClosing = false;  // the game has closed the keyboard itself, and will hear of it

TextField::~TextField() {
    if (s_focused == this) s_focused = nullptr;
}

TextField* TextField::focused() { return s_focused; }

// Phones show a keyboard on the screen. Its input comes back through insertText and deleteBackward.
void TextField::updateKeyboard() {
    if (s_isShown == bool(s_focused)) return;
    s_isShown = s_focused;
    if (!s_isShown) s_isClosing = true;
    jni::tellRenderer("showKeyboard", "(Z)V", {.z = s_isShown});
}

void TextField::keyboardClosed() {
    if (std::exchange(s_isClosing, false)) return;
    s_isShown = false;
    if (s_focused) s_focused->detachWithIME();
}

bool TextField::attachWithIME() {
    if (s_focused == this) {
        s_isShown = false;  // the player may have closed the keyboard without the game's hearing of it
        return true;
    }
    if (m_delegate && m_delegate->onTextFieldAttachWithIME(this)) return false;
    if (s_focused && !s_focused->detachWithIME()) return false;
    s_focused = this;
    return true;
}

bool TextField::detachWithIME() {
    if (s_focused != this) return true;
    if (m_delegate && m_delegate->onTextFieldDetachWithIME(this)) return false;
    s_focused = nullptr;
    return true;
}

void TextField::setSecure(bool secure) {
    m_secure = secure;
    setText(m_input);
}

void TextField::setText(const std::string& text) {
    m_input = text;
    std::string bullets;
    for (size_t i = 0; m_secure && i < m_input.size(); ++i) bullets += "\u2022";
    TextLabel::setText(m_secure ? bullets : m_input);
}

void TextField::insertText(const std::string& text) {
    TextField* field = s_focused;
    if (!field || text.empty()) return;
    Busy busy(field);
    TextFieldDelegate* delegate = field->m_delegate;
    if (!delegate || !delegate->onTextFieldInsertText(field, text.c_str(), int(text.size())))
        field->setText(field->m_input + text);
}

void TextField::deleteBackward() {
    TextField* field = s_focused;
    if (!field || field->m_input.empty()) return;
    Busy busy(field);
    const std::string input = field->m_input;
    size_t last = input.size() - 1;
    while (last > 0 && (input[last] & 0xC0) == 0x80) --last;
    TextFieldDelegate* delegate = field->m_delegate;
    if (!delegate || !delegate->onTextFieldDeleteBackward(field, &input[last], int(input.size() - last)))
        field->setText(input.substr(0, last));
}

}  // namespace engine
