#pragma once
#include "uitoolkit/D_Control.h"

namespace engine {
class PushButton;
}

// A push button with a title and a picture for each state. Most buttons of the game are canvases with touches enabled.
class D_Button : public D_Control {
  public:
    D_Button(int width, int height, const std::string& title);
    D_Control* Clone() override;

    void SetImage(const std::string& file);
    void SetNormalImg(const std::string& file);
    void SetHighlightedImg(const std::string& file);
    void SetDisabledImg(const std::string& file);
    void SetText(const std::string& text);
    std::string GetText() const;
    void SetTextColor(engine::Color color);
    void SetFontSize(int size);
    void SetZoomOnTouchDown(bool zoom);
    void SetEnabled(bool enabled) override;  // the push button's look and touches alone

    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onTouchCancelled(engine::Touch* touch) override;

  private:
    void _setImage(const std::string& file, int state);
    engine::PushButton* m_widget;  // shows the look of each state; the control passes its touches on
    std::string m_normal, m_highlighted, m_disabled;
};
