#pragma once
#include "Classes/UI/HeroRecruit/ChancesFrame.h"

// The prizes of a lottery, pool by pool, the finest first.
class RelicPoolsFrame : public ChancesFrame {
  public:
    using ChancesFrame::ChancesFrame;

  protected:
    void _showPools(D_ScrollViewEx& list, const std::vector<i32>& pools, const PoolGrid& grid = {});
    // a reward's rank in the list: its quality (-1: it is in no table), unless a class decides otherwise
    virtual int _valueOf(const T_HolyBonusPoolData& reward) const;
    virtual bool _isListed(const T_HolyBonusPoolData&) const { return true; }
    virtual std::string _labelOf(const T_HolyBonusPoolData& reward) const { return _amountOf(reward); }
};
