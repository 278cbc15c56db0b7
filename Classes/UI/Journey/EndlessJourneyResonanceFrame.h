#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The bonuses for the sum of all runes' levels in The endless journey, step by step.
class EndlessJourneyResonanceFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyResonanceFrame> m_pThis;
    EndlessJourneyResonanceFrame() : FormBase2("EndlessJourneyResonanceFrame.xml", Frame_Centred) {
        m_closesAnimated = false;
    }

  private:
    void _initData() override;
};
