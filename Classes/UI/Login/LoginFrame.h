#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The way into the game, with a line that says what the login is doing.
class LoginFrame : public BaseFrame {
  public:
    static inline Single<LoginFrame> m_pThis;
    LoginFrame() : BaseFrame("login.xml") {}
    void Close(bool) override {}  // it outlives all that closes screens
    void CloseEx() { BaseFrame::Close(false); }
    void SetTips(const std::string& text);

  private:
    void _initData() override;
};
