#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Explains why notices are useful.
class NotifyPermissionAlertFrame : public BaseFrame {
  public:
    static inline Single<NotifyPermissionAlertFrame> m_pThis;
    using BaseFrame::Show;
    void Show(const std::string&, const std::string&, const std::string&, const std::string&) {
        Unbuilt("NotifyPermissionAlertFrame::Show");
    }
};
