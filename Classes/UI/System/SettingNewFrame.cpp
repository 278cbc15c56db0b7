#include "Classes/UI/System/SettingNewFrame.h"

#include "Classes/UI/Main/NewSettingConfirmFrame.h"

// Until all settings are built, those of sound and pictures alone.
void SettingNewFrame::Show(bool) { NewSettingConfirmFrame::m_pThis->Show(Account_Configuration); }
