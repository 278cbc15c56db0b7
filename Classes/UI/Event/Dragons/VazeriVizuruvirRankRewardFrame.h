#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankRewardFrame.h"

// The rewards for the ranks of The hatching.
class VazeriVizuruvirRankRewardFrame : public MiniGameCommonRankRewardFrame {
  public:
    static inline Single<VazeriVizuruvirRankRewardFrame> m_pThis;
    using FormBase2::Show;
    void Show() override;

  private:
    std::vector<Band> m_ranks;
};
