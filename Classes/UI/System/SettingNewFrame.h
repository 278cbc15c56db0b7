#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The settings.
class SettingNewFrame : public BaseFrame {
  public:
    static inline Single<SettingNewFrame> m_pThis;
    using BaseFrame::Show;
    void SetQSRRedState(bool) { Unbuilt("SettingNewFrame::SetQSRRedState"); }
    void RefreshAccount(int, const std::string&) { Unbuilt("SettingNewFrame::RefreshAccount"); }
    void Show(bool animated);
    bool GetSettingAllRedState() { return Unbuilt("SettingNewFrame::GetSettingAllRedState"); }
};
