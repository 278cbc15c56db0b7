#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Asks once for each kind of choice.
class UserOptAlertFrame : public BaseFrame {
  public:
    static inline Single<UserOptAlertFrame> m_pThis;
    void ClearTypes() { Unbuilt("UserOptAlertFrame::ClearTypes"); }
};
