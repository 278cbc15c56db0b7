/*
 * Declares a box with two states that does without the press and click of its base class:
 * onTouchBegan() switches the state, and the end of the touch does nothing. The state is kept
 * apart from the pictures, so it can be set before they are.
 */
#pragma once
#include "uitoolkit/D_Control.h"

// A box whose filler shows while it is checked. A touch switches it at once, before the finger is lifted.
class D_CheckBox : public D_Control {
  public:
    D_CheckBox(int width, int height) : D_Control(Kind_CheckBox, width, height) {}
    D_Control* Clone() override;

    void SetChecked(bool checked);
    bool IsChecked() const { return m_checked; }
    void SetFiller(D_CtrlImgType type, const std::string& name, int width, int height);
    D_CtrlImgType GetFillerType() const { return m_fillerType; }
    const std::string& GetFillerName() const { return m_fillerName; }
    int GetFillerWidth() const { return m_fillerWidth; }
    int GetFillerHeight() const { return m_fillerHeight; }

    void SetBackground(D_CtrlImgType type, const std::string& name) override;
    D_CtrlImgType GetBackgoundImgType() const override { return m_backType; }
    // D_Control::AppendEvent() reads this to choose the click sound.
    const std::string& GetBackgroundFile() const override { return m_backName; }
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch*) override {}

  private:
    bool m_checked = false;
    D_CtrlImgType m_fillerType = Img_None, m_backType = Img_None;
    std::string m_fillerName, m_backName;
    int m_fillerWidth = 0, m_fillerHeight = 0;
    // Null until their setters are called with a name that isn't empty.
    engine::Sprite *m_filler = nullptr, *m_back = nullptr;
};
