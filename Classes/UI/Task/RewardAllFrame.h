#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ReadingSide.h"

// The rewards of several bounties that were claimed together, summed up by kind. Closing it leads back to the board.
class RewardAllFrame : public BaseFrame {
  public:
    static inline Single<RewardAllFrame> m_pThis;
    RewardAllFrame() : BaseFrame("RewardAll.xml", Frame_Centred | Frame_Mutex | Frame_HoldsNotices) {}
    void RefreshGetAllReward(const std::vector<u16>& tasks);

  private:
    void _initUI() override;
    void _setText() override;
    void _arrange(size_t count);
    void _explain(u16 item);
    std::vector<engine::Point> m_places;  // as the layout has them
    ReadingSide m_readingSide;
};
