#pragma once
#include "uitoolkit/D_Custom.h"

struct WB_UserRankInfo;

// A place in the rankings of the World Boss, with its rewards.
class D_WorldBossRankCell : public D_Custom {
  public:
    using D_Custom::D_Custom;
    bool ChangesSides() const override { return true; }
    void SetRankCell(const WB_UserRankInfo& place, int tab, bool isOwn);  // tab: the boss, plus 1
};
