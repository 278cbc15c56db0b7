#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The privileges.
class PrivilegeFrame : public BaseFrame {
  public:
    static inline Single<PrivilegeFrame> m_pThis;
    void Update(float) { Unbuilt("PrivilegeFrame::Update"); }
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("PrivilegeFrame::Show"); }
};
