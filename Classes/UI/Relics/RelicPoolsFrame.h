#pragma once
#include "Classes/UI/HeroRecruit/ChancesFrame.h"

// The prizes of a lottery, pool by pool, the finest first.
class RelicPoolsFrame : public ChancesFrame {
  public:
    using ChancesFrame::ChancesFrame;

  protected:
    void _showPools(const std::vector<i32>& pools);
    // a reward's rank in the list: its quality, unless a class decides otherwise
    virtual int _valueOf(const T_HolyBonusPoolData& reward) const;
    virtual std::string _labelOf(const T_HolyBonusPoolData& reward) const { return _amountOf(reward); }
};
