#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class LoginFrame : public BaseFrame {
  public:
    static inline Single<LoginFrame> m_pThis;
    void Show() override;
    void SetTips(const std::string& text);  // what the login is doing
};
