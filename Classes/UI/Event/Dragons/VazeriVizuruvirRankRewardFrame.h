#pragma once
#include "Classes/UI/Event/MiniGame/EventRankRewardFrame.h"

// The rewards for the ranks of The hatching.
class VazeriVizuruvirRankRewardFrame : public EventRankRewardFrame {
  public:
    static inline Single<VazeriVizuruvirRankRewardFrame> m_pThis;

  private:
    std::vector<Band> _ranks() const override;
};
