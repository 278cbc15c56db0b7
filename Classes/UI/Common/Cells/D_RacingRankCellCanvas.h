#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "uitoolkit/D_Custom.h"

// A place on the ladder.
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

// With what the place is paid. The user is told when he has none, or the ladder rests.
class D_RacingRankCellCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetData(const T_RacingRankCustomData& data);
};

// With the player's rank of nobility; he can be looked at.
class D_RacingRankCellCanvas2 : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetData(const T_RacingRankCustomData2& data);
};
