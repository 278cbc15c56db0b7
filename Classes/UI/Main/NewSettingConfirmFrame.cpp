#include "Classes/UI/Main/NewSettingConfirmFrame.h"

#include "engine/Log.h"

void NewSettingConfirmFrame::Show(E_AccountMode) { Unbuilt("NewSettingConfirmFrame::Show"); }
void NewSettingConfirmFrame::DoAccountBind(const std::string&, const std::string&) {
    Unbuilt("NewSettingConfirmFrame::DoAccountBind");
}
void NewSettingConfirmFrame::RefreshBindState() { Unbuilt("NewSettingConfirmFrame::RefreshBindState"); }
