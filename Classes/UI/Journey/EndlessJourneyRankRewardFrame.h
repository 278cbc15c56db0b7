#pragma once
#include "Classes/UI/Common/FormBase.h"

// The rewards for the ranks of a season of The endless journey.
class EndlessJourneyRankRewardFrame : public FormBase {
  public:
    static inline Single<EndlessJourneyRankRewardFrame> m_pThis;
    EndlessJourneyRankRewardFrame() : FormBase("EndlessJourneyRankRewardFrame.xml", Frame_Centred) {}

  private:
    void _initData() override;
};
