#pragma once
#include "Classes/UI/Common/FormBase.h"

enum E_AccountMode { Account_Legal, Account_Bind, Account_Change, Account_Configuration };

// The settings of the account and the game: legal pages, binding and changing the account, sound and quality.
class NewSettingConfirmFrame : public FormBase {
  public:
    static inline Single<NewSettingConfirmFrame> m_pThis;
    NewSettingConfirmFrame() : FormBase("NewSettingConfirm.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(E_AccountMode mode);
    void DoAccountBind(const std::string& mail, const std::string& token);  // binds the chosen account of the device
    void RefreshBindState();

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _refreshFrameType(E_AccountMode mode);
    void _refreshConfigState();
    void _toggleQuality();

    E_AccountMode m_mode = Account_Legal;
};
