#pragma once
#include "engine/Std.h"

class Soldier;

using SoldierCounts = std::map<i32, i32>;  // by kind of soldier

// A player's soldiers: those who stand in the city, and those who are only counted.
class PlayerBase_Soldier {
  public:
    std::map<i32, SoldierCounts>& GetCompleteSoldiers() { return m_completeSoldiers; }
    // By the building where the soldiers stand.
    std::map<i32, std::vector<Soldier*>>& GetSoldiersList() { return m_soldiers; }
    u8 GetSoldierLevel(int kind) const;
    void SetSoldierLevel(int kind, u8 level) { m_soldierLevels[kind] = level; }
    bool HasSoldierLevel(int kind, int level) const;  // false when the server hasn't sent any
    bool IsSoldierNeedTraining() const;

  protected:
    void _initSoldier();
    void _clearSoldierLevels() { m_soldierLevels.clear(); }

  private:
    std::map<i32, SoldierCounts> m_completeSoldiers;
    std::map<i32, std::vector<Soldier*>> m_soldiers;
    std::map<i32, u8> m_soldierLevels;
};
