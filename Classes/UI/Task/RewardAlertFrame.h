#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The box of a finished task.
class RewardAlertFrame : public BaseFrame {
  public:
    static inline Single<RewardAlertFrame> m_pThis;
    void ShowCompleteTaskBox(const char*) { Unbuilt("RewardAlertFrame::ShowCompleteTaskBox"); }
};
