#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// A window with a title and a close button. Screens with a Show of their own need "using FormBase::Show;", or
// Show(true) would call their own.
class FormBase : public BaseFrame {
  public:
    explicit FormBase(std::string layout = "", int traits = 0);
    void Show() override;
    virtual void Show(bool animated);
    void ShowFrame() override;
    void Close(bool animated) override;  // an animated window counts as shown until it has shrunk
    void SetTitle(const std::string& text);

  protected:
    void _beginUI() override;
    void _closeClickEvt(D_Control* control) override;
    virtual void _doClose();

    bool m_closesAnimated = true;
    bool m_closing = false;

  private:
    void _doPopFrameOnly(float = 0);  // the end of an animated close
    void _pop(float scale);           // grows or shrinks a little, and back
};
