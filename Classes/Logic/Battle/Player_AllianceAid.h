#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

union MSG_RESP_DOMAIN_BATTLE_BUFFER;

// What his alliance lends the user for a battle.
class Player_AllianceAid {
  public:
    static inline Single<Player_AllianceAid> m_pThis;
    const std::vector<int>& GetBuffs() const { return m_buffs; }  // ids, the first to show first
    void UsingBuff(int buff);
    void Server_RespDomainBattleBuffer(MSG_RESP_DOMAIN_BATTLE_BUFFER* message);

    // Spells against a boss: each once in a battle.
    std::map<u16, u8> ResetBossMagics();  // their levels
    void UsingBossMagic(int magic);

  private:
    std::vector<int> m_buffs;
    std::map<int, u16> m_magics;  // the uses that are left
};
