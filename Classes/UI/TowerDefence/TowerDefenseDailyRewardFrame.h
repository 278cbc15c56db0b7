#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// What the last challenge that the user has won gives him each day.
class TowerDefenseDailyRewardFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<TowerDefenseDailyRewardFrame> m_pThis;
    TowerDefenseDailyRewardFrame() : AlertSimpleEmptyFrame("TowerDefenseDailyRewardFrame.xml") {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Refresh();

  private:
    void _initUI() override;
    void _initData() override;
};
