#pragma once
#include "Classes/UI/Common/FormBase2.h"

// What all levels of the runes together bring, step by step.
class EndlessJourneyResonanceFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyResonanceFrame> m_pThis;
    EndlessJourneyResonanceFrame() : FormBase2("EndlessJourneyResonanceFrame.xml", Frame_Centred | Frame_ShadeCloses) {}

  private:
    void _initData() override;
};
