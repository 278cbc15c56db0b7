#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// An overview of the rewards in the Towers of the pass. Its content stands in the layout.
class TowerDefenseRewardFrame : public AlertSimpleFrame {
  public:
    static inline Single<TowerDefenseRewardFrame> m_pThis;
    TowerDefenseRewardFrame() : AlertSimpleFrame("TowerDefenseRewardFrame.xml") {}
};
