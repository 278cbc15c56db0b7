#pragma once
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"

union MSG_RESP_EMERGENCY_BOSS_BATTLE;

// The player's battles against world bosses, from the request to the report.
class Player_BossBattles {
  public:
    void AttackWorldBossMonster();         // in the city that the player has laid out against the boss
    void DoRequestWorldBossLegionStart();  // sends the saved line-up
    void DoRequestWorldBossUnDeadStart();  // sends the chosen hero
    // False: the player has gone to another part of the game meanwhile.
    bool BeginBattle(const MSG_RESP_WORLDBOSS_LEGIONSTART* message);
    void EndBattle(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message);

    void AttackEmergencyBossBattle(u32 boss);  // sends the saved line-up
    void Server_RespEmergencyBossBattle(const MSG_RESP_EMERGENCY_BOSS_BATTLE* message);

    // ---- spells that help against the legion's boss; each can be cast once
    std::map<u16, u8> ResetWorldBossMagicNum();  // returns their levels
    void UsingWorldBossMagic(i32 magic);

  private:
    // False: the battle can't begin now, and the player was told why
    bool _prepare(WB_ActivityType activity, E_BattleType battle, E_PendingBattle pending);
    void _wait(E_BattleType battle, E_PendingBattle pending);
};
