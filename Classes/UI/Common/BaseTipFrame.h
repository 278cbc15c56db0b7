#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// A small window above all screens, which comes and goes without the stack.
class BaseTipFrame : public BaseFrame {
  public:
    explicit BaseTipFrame(std::string layout = "", int traits = 0);
    void Show() override;
    void ShowFrame() override;
    void Close(bool animated) override;
};
