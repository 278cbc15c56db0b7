#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "uitoolkit/D_Custom.h"

// A place on the Racing Ladder.
struct T_RacingRankCustomData {
    int rank = 0;
    HeadInfo head{};
    i64 user = 0;
    std::string name{};
    bool isOwn = false;
    bool operator==(const T_RacingRankCustomData&) const = default;
};

struct T_RacingRankCustomData2 : T_RacingRankCustomData {
    int nobility = 0;  // from 1
    bool operator==(const T_RacingRankCustomData2&) const = default;
};

// A row of the Racing Ladder with the reward of the place. The player's own row says if he has no place, or the ladder
// rests.
class D_RacingRankCellCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    bool ChangesSides() const override { return true; }
    void SetData(const T_RacingRankCustomData& data);
};

// A row of the Racing Ladder with the player's rank of nobility; a tap looks at the player.
class D_RacingRankCellCanvas2 : public D_Custom {
  public:
    using D_Custom::D_Custom;
    bool ChangesSides() const override { return true; }
    void SetData(const T_RacingRankCustomData2& data);
};
