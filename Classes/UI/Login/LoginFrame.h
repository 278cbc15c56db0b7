#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The first screen. Whenever it opens it gets an account and connects to the servers; its tip tells the progress.
class LoginFrame : public BaseFrame {
  public:
    static inline Single<LoginFrame> m_pThis;
    LoginFrame() : BaseFrame("login.xml") {}
    void SetTips(const std::string& text);
    void Close(bool) override {}  // stays open when all screens are closed
    void CloseEx() { BaseFrame::Close(false); }

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
};
