#pragma once
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"

union MSG_RESP_EMERGENCY_BOSS_BATTLE;

// The user's battles against world bosses, from the request to the report.
class Player_BossBattles {
  public:
    void AttackWorldBossMonster();                                    // in the city that was laid out for it
    void DoRequestWorldBossLegionStart();                             // with the saved line-up
    void DoRequestWorldBossUnDeadStart();                             // with the hero that was chosen
    bool BeginBattle(const MSG_RESP_WORLDBOSS_LEGIONSTART* message);  // false: he has gone elsewhere meanwhile
    void EndBattle(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message);

    void AttackEmergencyBossBattle(u32 boss);  // with the saved line-up
    void Server_RespEmergencyBossBattle(const MSG_RESP_EMERGENCY_BOSS_BATTLE* message);

    // ---- the spells that help against the legion's boss; once each
    struct WorldBossMagic {
        u16 uses = 1;
        u8 level = 1;
    };
    const std::map<i32, WorldBossMagic>& ResetWorldBossMagicNum();
    void UsingWorldBossMagic(i32 magic);

  private:
    // False: not now, and he was told why
    bool _prepare(WB_ActivityType activity, E_BattleType battle, E_PendingBattle pending);
    void _wait(E_BattleType battle, E_PendingBattle pending);
};
