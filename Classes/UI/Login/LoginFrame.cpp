#include "Classes/UI/Login/LoginFrame.h"

#include "Classes/Logic/GameLogic.h"

void LoginFrame::_initData() {
    BaseFrame::_initData();
    SetTips("");
    GameLogic::m_pThis->RequestKvoIDByGuest();
}

void LoginFrame::SetTips(const std::string& text) {
    if (GetRoot()) Text("LoadCanvs.TipLabel", text);
}
