#include "Classes/UI/Login/LoginFrame.h"

#include "Classes/Logic/GameLogic.h"
#include "engine/Log.h"

void LoginFrame::Show() {
    const bool wasShown = IsShow();
    BaseFrame::Show();
    if (!wasShown) GameLogic::m_pThis->RequestKvoIDByGuest();
}

void LoginFrame::SetTips(const std::string&) { Unbuilt("LoginFrame::SetTips"); }
