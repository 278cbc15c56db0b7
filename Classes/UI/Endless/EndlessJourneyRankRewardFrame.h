#pragma once
#include "Classes/UI/Common/FormBase.h"

// What places in a season of the journey pay.
class EndlessJourneyRankRewardFrame : public FormBase {
  public:
    static inline Single<EndlessJourneyRankRewardFrame> m_pThis;
    EndlessJourneyRankRewardFrame()
        : FormBase("EndlessJourneyRankRewardFrame.xml", Frame_Centred | Frame_ShadeCloses) {}

  private:
    void _initData() override;
};
