#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankRewardFrame.h"

// The rewards for the ranks of the sleeper's garden.
class DreamLandRewardFrame : public MiniGameCommonRankRewardFrame {
  public:
    static inline Single<DreamLandRewardFrame> m_pThis;
    DreamLandRewardFrame() : MiniGameCommonRankRewardFrame("DreamLandRewardFrame.xml") {}
};
