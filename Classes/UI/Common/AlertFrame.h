#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

enum E_AlertType : int {
    Alert_Disconnected = 1,
    Alert_NoServerConfig = 8,
    Alert_NoAccount = 9,
    Alert_LoginRefused = 10,
    Alert_Banned = 13,
    Alert_Idle = 14,
    Alert_ChangeToGuest = 18,
    Alert_Binding = 19,
    Alert_Bound = 20,
    Alert_BindFailed = 21,
    Alert_ChangingAccount = 22,
    Alert_ChangeFailed = 24,
    Alert_Authorise = 25,
    Alert_GameCenterBindFailed = 27,
    Alert_AccountChanged = 35,
    Alert_ServerClosed = 36,
    Alert_ReconnectCountdown = 40,
    Alert_RestartForData = 147,
};

// The dialog for situations that the game knows by number.
class AlertFrame : public BaseFrame {
  public:
    static inline Single<AlertFrame> m_pThis;
    using BaseFrame::Show;
    void Show(E_AlertType type, bool mutex);
    void Show(E_AlertType type, const std::vector<int>& parameters);
    E_AlertType GetType() const { return m_type; }
    bool IsShown(E_AlertType type) { return m_type == type && IsShow(); }
    void setAlertType(E_AlertType type) { m_type = type; }
    void SetTip(const std::string& text);
    void SetTipsInfo(int title, int content, int buttons, bool mutex);  // texts by id
    void SetBtnLabel(const std::string& text);
    void SetGrayBtn(bool gray);
    bool CheckCloseByType() const;  // whether the back key leaves it open

    void RefreshAdsCreditState() { Unbuilt("AlertFrame::RefreshAdsCreditState"); }

  private:
    E_AlertType m_type = {};
};
