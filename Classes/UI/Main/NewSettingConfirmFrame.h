#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_AccountMode { Account_Bind = 1, Account_Change = 2 };

// The account's settings: binding it and changing to another one.
class NewSettingConfirmFrame : public BaseFrame {
  public:
    static inline Single<NewSettingConfirmFrame> m_pThis;
    using BaseFrame::Show;
    void Show(E_AccountMode mode);
    void DoAccountBind(const std::string& mail, const std::string& token);
    void RefreshBindState();
};
