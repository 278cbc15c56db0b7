#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

union MSG_RESP_DOMAIN_BATTLE_BUFFER;

// What the alliance lends the player for a battle.
class Player_AllianceAid {
  public:
    static inline Single<Player_AllianceAid> m_pThis;
    const std::vector<int>& GetBuffs() const { return m_buffs; }  // ids, in the order in which they are shown
    void UsingBuff(int buff);
    void Server_RespDomainBattleBuffer(MSG_RESP_DOMAIN_BATTLE_BUFFER* message);

    // Spells against a boss, each for one use in a battle. Returns their levels.
    std::map<u16, u8> ResetBossMagics();  // their levels
    void UsingBossMagic(int magic);

  private:
    std::vector<int> m_buffs;
    std::map<int, u16> m_magics;  // uses that are left, by spell
};
