/*
 * Wraps a text field in a control with a margin and a background. Text, tip, limits and colour are
 * passed straight to the field, while the box itself keeps the font size, margin and picture.
 */
#pragma once
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_TextField.h"

class D_Scale9Sprite;

// A box into which the player types.
class D_EditBox : public D_Control {
  public:
    D_EditBox(int width, int height, int marginX, int marginY, int fontSize, bool password);
    D_Control* Clone() override;

    const std::string& GetText() const { return m_field->GetText(); }
    void SetText(const std::string& text) { m_field->SetText(text); }
    void SetTip(const std::string& tip) { m_field->SetTip(tip); }
    void SetTipColor(engine::Color color) { m_field->SetTipColor(color); }
    void SetTipSize(float size) { m_field->SetTipSize(size); }
    void setInputMaxLength(int bytes) { m_field->setInputMaxLength(bytes); }
    int GetInputMaxLength() const { return m_field->GetInputMaxLength(); }
    void SetEditEnable(bool enable) { m_field->SetEditEnable(enable); }
    void SetNumberOnly(bool only) { m_field->SetNumberOnly(only); }
    bool IsNumberOnly() const { return m_field->IsNumberOnly(); }
    bool IsOnInput() const { return m_field->IsOnInput(); }
    void SetIsInput(bool input) { m_field->SetIsInput(input); }
    void OnTyped(std::function<void()> typed) { m_field->OnTyped(std::move(typed)); }
    engine::Color GetColor() const { return m_field->getColor(); }
    void SetColor(engine::Color color) { m_field->setColor(color); }
    // The size given to the constructor, which is 0 for a box made by Clone.
    int GetFontSize() const { return m_fontSize; }
    engine::Point GetMargin() const { return m_margin; }

    using D_Control::SetBackground;
    // Without the using-declaration above, this overload would hide the base's version with an
    // image type.
    void SetBackground(const std::string& file);
    void ReSetSize(engine::Size size);
    void setVisible(bool visible) override;
    // The box itself claims no touch.
    bool onTouchBegan(engine::Touch*) override { return false; }

  private:
    // Created in the constructor and held as a child node, so the calls above need no null check.
    D_TextField* m_field;
    int m_fontSize;
    engine::Point m_margin;
    // Null until SetBackground is called.
    engine::Ptr<D_Scale9Sprite> m_box;
};
