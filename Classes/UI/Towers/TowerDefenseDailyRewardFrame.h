#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The daily reward for the last challenge that the player has won.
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
