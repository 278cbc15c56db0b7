#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The player's rank on the Racing Ladder that was just paid, and its reward.
class RacingAlertRewardFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<RacingAlertRewardFrame> m_pThis;
    RacingAlertRewardFrame() : AlertSimpleEmptyFrame("RacingAlertRewardFrame.xml") {}

  private:
    void _initData() override;
};
