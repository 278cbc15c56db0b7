#include "Classes/UI/Login/LoginFrame.h"

#include "Classes/Logic/GameLogic.h"

void LoginFrame::Show() {
    const bool wasShown = IsShow();
    BaseFrame::Show();
    if (!wasShown) GameLogic::m_pThis->RequestKvoIDByGuest();
}

void LoginFrame::SetTips(const std::string& text) {
    if (GetRoot()) Text("LoadCanvs.TipLabel", text);
}
