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
    const std::string& GetNormalImg() const { return m_normal; }
    const std::string& GetHighlightedImg() const { return m_highlighted; }
    const std::string& GetDisabledImg() const { return m_disabled; }
    void SetText(const std::string& text);
    std::string GetText() const;
    void SetTextColor(engine::Color color);
    void SetFontSize(int size);
    void SetZoomOnTouchDown(bool zoom);
    void SetEnabled(bool enabled) override;  // the push button's look and touches alone
    void setVisible(bool visible) override;

  private:
    class Widget;
    void _resetTargetedDelegate() override;
    void _eventTouchDown();
    void _eventTouchUp();
    Widget* m_widget;
    std::string m_normal, m_highlighted, m_disabled;
};
