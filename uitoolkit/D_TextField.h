#pragma once
#include "engine/Label.h"

class D_Label;

// The text of an edit box. It keeps to its limits, shows its end when the line is too long, and places the caret.
class D_TextField : public engine::TextField, public engine::TextFieldDelegate, public engine::TouchDelegate {
  public:
    D_TextField(int width, int height, int fontSize);  // font size 0: a single line that fills the height
    void Resize(int width, int height);                // makes the field a single line

    void SetText(const std::string& text);
    const std::string& GetText() const { return m_whole; }
    void SetTip(const std::string& tip);  // shown while the field is empty
    void SetTipColor(engine::Color color);
    void SetTipSize(float size);
    void setInputMaxLength(int bytes) { m_maxLength = bytes; }  // negative: no limit
    int GetInputMaxLength() const { return m_maxLength; }
    void SetNumberOnly(bool only) { m_numberOnly = only; }
    bool IsNumberOnly() const { return m_numberOnly; }
    void SetEditEnable(bool enable) { m_editEnable = enable; }
    bool IsOnInput() const { return m_onInput; }  // true from opening the keyboard until the screen has taken the text
    void SetIsInput(bool input) { m_onInput = input; }
    void OnTyped(std::function<void()> typed) { m_typed = std::move(typed); }  // called when the keyboard is closed

    bool onTextFieldAttachWithIME(engine::TextField*) override;
    bool onTextFieldDetachWithIME(engine::TextField*) override;
    bool onTextFieldInsertText(engine::TextField*, const char* text, int length) override;
    bool onTextFieldDeleteBackward(engine::TextField*, const char* deleted, int length) override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onEnter() override;
    void onExit() override;

  private:
    bool _isInTextField(const engine::Touch* touch) const;
    void _reSetText();
    void _resetCursor();
    void _showTip(bool typing);

    int m_width, m_height, m_maxLength = 512;
    bool m_multiline, m_editEnable = true, m_numberOnly = false, m_onInput = false;
    std::string m_whole, m_tip;
    std::function<void()> m_typed;
    size_t m_offset = 0;         // the first byte that is shown
    engine::ColorRect* m_caret;  // blinks while the keyboard is open, in single lines only
    engine::Color m_tipColor{81, 78, 78};
    D_Label* m_tipLabel = nullptr;
};
