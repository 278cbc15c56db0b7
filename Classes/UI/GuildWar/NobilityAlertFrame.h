#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Asks whether the user wants to rise to the next rank of nobility, and tells what that costs.
class NobilityAlertFrame : public BaseFrame {
  public:
    static inline Single<NobilityAlertFrame> m_pThis;
    void RefreshResState() { Unbuilt("NobilityAlertFrame::RefreshResState"); }
};
