#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankRewardFrame.h"

// What the places of the dream land's ranking bring.
class DreamLandRewardFrame : public MiniGameCommonRankRewardFrame {
  public:
    static inline Single<DreamLandRewardFrame> m_pThis;
    DreamLandRewardFrame() : MiniGameCommonRankRewardFrame("DreamLandRewardFrame.xml") {}
};
