#pragma once
#include "engine/Std.h"

class ParaManager {
  public:
    // Percent of an attack's power that reach a target, by the kinds of attack and of armour.
    static int GetAttackRatio(u8 attackType, u8 defenseType) {
        static constexpr u8 Ratios[6][6] = {
            {100, 100, 100, 100, 100, 100}, {0, 100, 150, 75, 70, 65}, {0, 150, 75, 100, 70, 65},
            {0, 75, 100, 150, 70, 65},      {0, 50, 50, 50, 250, 65},  {0, 125, 125, 125, 100, 100},
        };
        return attackType < 6 && defenseType < 6 ? Ratios[attackType][defenseType] : 0;
    }
};
