#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Explains a road of The endless journey: its monsters and their scores.
class EndlessJourneyIllustrateFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyIllustrateFrame> m_pThis;
    EndlessJourneyIllustrateFrame() : FormBase2("EndlessJourneyIllustrateFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int entrance);

  private:
    void _initData() override;
    int m_entrance = 0;
};
