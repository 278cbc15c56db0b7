/*
 * Each call hands the method's own qualified name to Unbuilt and does nothing else. IsFighting
 * also returns Unbuilt's result, so its answer is decided there. The int arguments are dropped,
 * and m_pThis is the only member variable.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Watches a hero's trial.
class HeroBattleWatchFrame : public BaseFrame {
  public:
    static inline Single<HeroBattleWatchFrame> m_pThis;
    void ReturnHome() { Unbuilt("HeroBattleWatchFrame::ReturnHome"); }
    void RequestFinishBattle() { Unbuilt("HeroBattleWatchFrame::RequestFinishBattle"); }
    void MonsterSoldierDead(int) { Unbuilt("HeroBattleWatchFrame::MonsterSoldierDead"); }
    void MonsterHeroDead(int) { Unbuilt("HeroBattleWatchFrame::MonsterHeroDead"); }
    bool IsFighting() { return Unbuilt("HeroBattleWatchFrame::IsFighting"); }
    void CheckFinishAttack() { Unbuilt("HeroBattleWatchFrame::CheckFinishAttack"); }
    void BeginBattle(int) { Unbuilt("HeroBattleWatchFrame::BeginBattle"); }  // against so many
};
