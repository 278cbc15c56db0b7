#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The talents of The endless journey: three rows of seven, each talent after the one before.
class EndlessJourneyTalentFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyTalentFrame> m_pThis;
    EndlessJourneyTalentFrame() : FormBase2("EndlessJourneyTalentFrame.xml", Frame_Centred) {
        m_closesAnimated = false;
    }

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _forEach(const std::function<void(D_Canvas& cell, int talent)>& fill);
};
