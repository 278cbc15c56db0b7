#include "Classes/UI/Login/LoginFrame.h"

#include "engine/Log.h"

void LoginFrame::SetTips(const std::string&) { Unbuilt("LoginFrame::SetTips"); }
