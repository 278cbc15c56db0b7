#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The rank that was paid, and what it has brought.
class RacingAlertRewardFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<RacingAlertRewardFrame> m_pThis;
    RacingAlertRewardFrame() : AlertSimpleEmptyFrame("RacingAlertRewardFrame.xml") {}

  private:
    void _initData() override;
};
