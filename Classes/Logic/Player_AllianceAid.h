#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// What his alliance lends the user for a battle.
class Player_AllianceAid {
  public:
    static inline Single<Player_AllianceAid> m_pThis;
    std::vector<int> GetBuffs() { return Unbuilt("Player_AllianceAid::GetBuffs"); }  // ids, the first to show first
    void UsingBuff(int) { Unbuilt("Player_AllianceAid::UsingBuff"); }
    std::map<u16, u8> ResetBossMagics() { return Unbuilt("Player_AllianceAid::ResetBossMagics"); }  // levels by spell
    void UsingBossMagic(int) { Unbuilt("Player_AllianceAid::UsingBossMagic"); }
};
