#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Bosses that turn up unannounced.
class EmergencyMain : public BaseFrame {
  public:
    static inline Single<EmergencyMain> m_pThis;
    int GetEventCount() { return Unbuilt("EmergencyMain::GetEventCount"); }
    u32 GetBeginEventEnd() { return Unbuilt("EmergencyMain::GetBeginEventEnd"); }  // in server time; 0: none has begun
};
