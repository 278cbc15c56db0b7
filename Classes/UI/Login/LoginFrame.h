#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The first screen. Each time it comes up it gets an account and goes on to the servers; its tip says how far that is.
class LoginFrame : public BaseFrame {
  public:
    static inline Single<LoginFrame> m_pThis;
    LoginFrame() : BaseFrame("login.xml") {}
    void SetTips(const std::string& text);
    void Close(bool) override {}  // whoever closes all screens leaves this one
    void CloseEx() { BaseFrame::Close(false); }

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
};
