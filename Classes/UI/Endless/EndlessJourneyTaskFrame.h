#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A task of the endless journey.
class EndlessJourneyTaskFrame : public BaseFrame {
  public:
    static inline Single<EndlessJourneyTaskFrame> m_pThis;
    int GetTaskId() { return Unbuilt("EndlessJourneyTaskFrame::GetTaskId"); }
};
