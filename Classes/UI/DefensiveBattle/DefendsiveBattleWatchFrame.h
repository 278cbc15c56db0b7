/*
 * Each call hands the method's own qualified name to Unbuilt and does nothing else. IsFighting
 * also returns Unbuilt's result, so its answer is decided there. The counts passed in are dropped,
 * and the class adds no state besides m_pThis.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Watches the defence of the city.
class DefendsiveBattleWatchFrame : public BaseFrame {
  public:
    static inline Single<DefendsiveBattleWatchFrame> m_pThis;
    void ReturnHome() { Unbuilt("DefendsiveBattleWatchFrame::ReturnHome"); }
    void RequestFinishBattle() { Unbuilt("DefendsiveBattleWatchFrame::RequestFinishBattle"); }
    void MonsterSoldierDead(int) { Unbuilt("DefendsiveBattleWatchFrame::MonsterSoldierDead"); }
    void MonsterHeroDead(int) { Unbuilt("DefendsiveBattleWatchFrame::MonsterHeroDead"); }
    bool IsFighting() { return Unbuilt("DefendsiveBattleWatchFrame::IsFighting"); }
    void CheckFinishAttack() { Unbuilt("DefendsiveBattleWatchFrame::CheckFinishAttack"); }
    void BeginBattle(int) { Unbuilt("DefendsiveBattleWatchFrame::BeginBattle"); }  // against so many
};
