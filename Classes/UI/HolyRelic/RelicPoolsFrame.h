#pragma once
#include "Classes/UI/HeroRecruit/ChancesFrame.h"

// What a lottery of relics holds, pool by pool, the finest first.
class RelicPoolsFrame : public ChancesFrame {
  public:
    using ChancesFrame::ChancesFrame;

  protected:
    void _showPools(const std::vector<i32>& pools);
    virtual int _valueOf(const T_HolyBonusPoolData& reward) const;  // its quality, if nobody says otherwise
};
