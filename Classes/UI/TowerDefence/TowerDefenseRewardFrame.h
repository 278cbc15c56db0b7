#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// An overview of what the newer tower defence gives: its layout says everything.
class TowerDefenseRewardFrame : public AlertSimpleFrame {
  public:
    static inline Single<TowerDefenseRewardFrame> m_pThis;
    TowerDefenseRewardFrame() : AlertSimpleFrame("TowerDefenseRewardFrame.xml") {}
};
