#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The consent of a guardian.
class GuardianVerificationFrame : public BaseFrame {
  public:
    static inline Single<GuardianVerificationFrame> m_pThis;
    void setGuardianVerification(bool, bool, bool) { Unbuilt("GuardianVerificationFrame::setGuardianVerification"); }
    bool checkShow() {
        Unbuilt("GuardianVerificationFrame::checkShow");
        return true;
    }
};
