/*
 * Gives callers a world boss manager, reached through m_pThis, whose methods keep no state: each
 * hands its own name to Unbuilt and, unless it is void, returns the result converted to its type.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The world bosses.
class WorldBossMgr {
  public:
    static inline Single<WorldBossMgr> m_pThis;
    int GetActivityState() { return Unbuilt("WorldBossMgr::GetActivityState"); }
    u32 GetActivityTime() { return Unbuilt("WorldBossMgr::GetActivityTime"); }
    bool IsNeedRefreshInfo() { return Unbuilt("WorldBossMgr::IsNeedRefreshInfo"); }
    void MyRequestWorldBossInfo(int, int) { Unbuilt("WorldBossMgr::MyRequestWorldBossInfo"); }
    bool IsLeaderOpen() { return Unbuilt("WorldBossMgr::IsLeaderOpen"); }
    void Clear() { Unbuilt("WorldBossMgr::Clear"); }
    void Update(float) { Unbuilt("WorldBossMgr::Update"); }
};
