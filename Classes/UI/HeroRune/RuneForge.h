#pragma once
#include "Classes/DBC/StaticDB_Equipment.h"

// What it takes to forge a rune to a higher level. A single step makes as many at once as the player can pay; several
// steps make one, from runes of the levels in between as far as he has them.
struct ForgePlan {
    bool isPossible = false;
    int count = 1, most = 1;
    i64 essence = 0;  // red
    std::map<u16, int> materials, runes;

    ForgePlan(const T_EquipmentLvlInfo& source, const T_EquipmentLvlInfo& target, int wanted);
    bool HasThings() const;  // all but the essence

  private:
    void _planStep(const T_EquipmentLvlInfo& source, const T_EquipmentLvlInfo& target, int wanted);
    void _planWay(const T_EquipmentLvlInfo& target);
    void _addSteps(const T_EquipmentLvlInfo& from, int steps);
};

bool CanForge(const T_EquipmentLvlInfo& rune);  // one step, with what he has of runes and materials
