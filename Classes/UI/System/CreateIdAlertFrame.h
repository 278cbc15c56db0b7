#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Offers to make an account id.
class CreateIdAlertFrame : public BaseFrame {
  public:
    static inline Single<CreateIdAlertFrame> m_pThis;
    void SetCallBack(std::function<void(bool)>) { Unbuilt("CreateIdAlertFrame::SetCallBack"); }
};
