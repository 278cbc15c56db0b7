#pragma once
#include "Classes/DBC/StaticDB_Equipment.h"

// The price of forging a rune to a higher level. A single step makes as many runes at once as the player can pay for;
// several steps make one rune, and use up the player's runes of the levels in between.
struct ForgePlan {
    bool isPossible = false;
    int count = 1, most = 1;
    i64 essence = 0;  // red essence
    std::map<u16, int> materials, runes;

    ForgePlan(const T_EquipmentLvlInfo& source, const T_EquipmentLvlInfo& target, int wanted);
    bool HasThings() const;  // true if the player has everything except the essence

  private:
    void _planStep(const T_EquipmentLvlInfo& source, const T_EquipmentLvlInfo& target, int wanted);
    void _planWay(const T_EquipmentLvlInfo& target);
    void _addSteps(const T_EquipmentLvlInfo& from, int steps);
};

bool CanForge(const T_EquipmentLvlInfo& rune);  // one step, with the player's own runes and materials
