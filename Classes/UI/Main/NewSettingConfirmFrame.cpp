#include "Classes/UI/Main/NewSettingConfirmFrame.h"

#include "Classes/UI/Common/UnbuiltScreen.h"

void NewSettingConfirmFrame::Show(E_AccountMode) { UnbuiltScreen("NewSettingConfirmFrame::Show"); }
void NewSettingConfirmFrame::DoAccountBind(const std::string&, const std::string&) {
    Unbuilt("NewSettingConfirmFrame::DoAccountBind");
}
void NewSettingConfirmFrame::RefreshBindState() { Unbuilt("NewSettingConfirmFrame::RefreshBindState"); }
