#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// What several bounties gave that were claimed together, each kind of it once. It leads back to the board.
class RewardAllFrame : public BaseFrame {
  public:
    static inline Single<RewardAllFrame> m_pThis;
    RewardAllFrame() : BaseFrame("RewardAll.xml", Frame_Centred | Frame_Mutex) {}
    void RefreshGetAllReward(const std::vector<u16>& tasks);

  private:
    void _initUI() override;
};
