#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

class CBaseObject;

enum E_BattleTotalType : u8 { Total_DamageDealt = 0, Total_DamageTaken = 1, Total_Healing = 2 };

// What every hero of a battle dealt, took and healed.
class BattleTotal {
  public:
    void BattleCompleted() { Unbuilt("BattleTotal::BattleCompleted"); }
    void ModifyTotal(CBaseObject*, E_BattleTotalType, i32) { Unbuilt("BattleTotal::ModifyTotal"); }
    i64 GetTotal(u16, E_BattleTotalType) const { return Unbuilt("BattleTotal::GetTotal"); }
    bool empty() const { return true; }
};
