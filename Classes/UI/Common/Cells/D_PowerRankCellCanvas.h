#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "uitoolkit/D_Custom.h"

// A place in the ranking by battle power.
struct T_PowerRankCustomData {
    int rank = 0;
    HeadInfo head{};
    i64 user = 0;
    std::string name{};
    u32 power = 0, stars = 0;
    int attackState = 0;  // 0: this player can be attacked
    bool isOwn = false;
    bool operator==(const T_PowerRankCustomData&) const = default;
};

// A row of the ranking by battle power: a tap looks at the player, and a button attacks him.
class D_PowerRankCellCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    bool ChangesSides() const override { return true; }
    void SetData(const T_PowerRankCustomData& data);
    void SetCallback(std::function<void(i64 user)> attack) { m_attack = std::move(attack); }

  private:
    std::function<void(i64)> m_attack;
};
