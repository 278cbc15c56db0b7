#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The world bosses.
class WorldBossMgr {
  public:
    static inline Single<WorldBossMgr> m_pThis;
    void AttackWorldBossMonster() { Unbuilt("Player::AttackWorldBossMonster"); }
    bool IsActive() { return Unbuilt("WorldBossMgr::IsActive"); }   // there is a boss to fight
    int GetStatus() { return Unbuilt("WorldBossMgr::GetStatus"); }  // 1: it rests
    bool HasLegion() { return Unbuilt("WorldBossMgr::HasLegion"); }
    int GetActivityState() { return Unbuilt("WorldBossMgr::GetActivityState"); }
    void MyRequestWorldBossLegionAttackHP(i64 damage) { RequestWorldBossLegionAttackHP(damage, 0); }
    u32 GetActivityTime() { return Unbuilt("WorldBossMgr::GetActivityTime"); }
    bool IsNeedRefreshInfo() { return Unbuilt("WorldBossMgr::IsNeedRefreshInfo"); }
    void MyRequestWorldBossInfo(int, int) { Unbuilt("WorldBossMgr::MyRequestWorldBossInfo"); }
    bool IsLeaderOpen() { return Unbuilt("WorldBossMgr::IsLeaderOpen"); }
};
