#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

union MSG_RESP_DOMAIN_BATTLE_BUFFER;

// What his alliance lends the user for a battle.
class Player_AllianceAid {
  public:
    static inline Single<Player_AllianceAid> m_pThis;
    const std::vector<int>& GetBuffs() const { return m_buffs; }  // ids, the first to show first
    void UsingBuff(int buff);
    void Server_RespDomainBattleBuffer(MSG_RESP_DOMAIN_BATTLE_BUFFER* message);
    std::map<u16, u8> ResetBossMagics() { return Unbuilt("Player_AllianceAid::ResetBossMagics"); }  // levels by spell
    void UsingBossMagic(int) { Unbuilt("Player_AllianceAid::UsingBossMagic"); }

  private:
    std::vector<int> m_buffs;
};
