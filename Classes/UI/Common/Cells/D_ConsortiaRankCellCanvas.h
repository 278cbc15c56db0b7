/*
 * Holds the data for one line of an alliance ranking, which compares by value over all its fields,
 * and the cell that draws it.
 */
#pragma once
#include "uitoolkit/D_Custom.h"

// An alliance in a ranking.
struct T_RankAllianceCustomData {
    i32 rank = 0, bannerId = 0, consortiaId = -1;
    std::string name;
    i32 power = 0;
    bool mine = false;  // the player's own alliance
    bool operator==(const T_RankAllianceCustomData&) const = default;
};

class D_ConsortiaRankCellCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    bool ChangesSides() const override { return true; }
    void SetRankAlliance(const T_RankAllianceCustomData& alliance, std::function<void()> click);
};
