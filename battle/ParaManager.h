#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

// The share of an attack's power that reaches a target, in percent, by the kinds of attack and of armour.
class ParaManager {
  public:
    static inline Single<ParaManager> m_This;
    using Ratios = std::array<std::array<u16, 6>, 6>;
    ParaManager() { LoadRatio(); }
    void LoadRatio();                                     // kq_data/AttackRatio.xml; a pair that isn't there has 100
    const Ratios& GetRatios() const { return m_ratios; }  // as the operators have set the ratios, for screens

    // The ratio that battles use.
    static int GetAttackRatio(u8 attackType, u8 defenseType) {
        static constexpr u8 Built[6][6] = {
            {100, 100, 100, 100, 100, 100}, {0, 100, 150, 75, 70, 65}, {0, 150, 75, 100, 70, 65},
            {0, 75, 100, 150, 70, 65},      {0, 50, 50, 50, 250, 65},  {0, 125, 125, 125, 100, 100},
        };
        return attackType < 6 && defenseType < 6 ? Built[attackType][defenseType] : 0;
    }

  private:
    Ratios m_ratios{};
};
