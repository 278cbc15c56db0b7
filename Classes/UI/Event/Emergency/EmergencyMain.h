#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Bosses that turn up unannounced.
class EmergencyMain : public BaseFrame {
  public:
    static inline Single<EmergencyMain> m_pThis;
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("EmergencyMain::Show"); }  // on a boss
    int GetEventCount() { return Unbuilt("EmergencyMain::GetEventCount"); }
    u32 GetBeginEventEnd() { return Unbuilt("EmergencyMain::GetBeginEventEnd"); }  // in server time; 0: none has begun
};
