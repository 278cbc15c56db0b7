#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A battle with the undead boss.
class WorldBossUndeadBattleFrame : public BaseFrame {
  public:
    static inline Single<WorldBossUndeadBattleFrame> m_pThis;
    void RequestFinishBattle() { Unbuilt("WorldBossUndeadBattleFrame::RequestFinishBattle"); }
    void CreateVortex(int, int) { Unbuilt("WorldBossUndeadBattleFrame::CreateVortex"); }
    void DestroyVortex() { Unbuilt("WorldBossUndeadBattleFrame::DestroyVortex"); }
    void CreateEnergyBall(int, int, int, int) { Unbuilt("WorldBossUndeadBattleFrame::CreateEnergyBall"); }
    void DestroyEnergyBall(int, int, int, int, int) { Unbuilt("WorldBossUndeadBattleFrame::DestroyEnergyBall"); }
    void ChangeBallColor(int, int) { Unbuilt("WorldBossUndeadBattleFrame::ChangeBallColor"); }
    void UpdateEnergy(int, int) { Unbuilt("WorldBossUndeadBattleFrame::UpdateEnergy"); }
    bool SendSoldier(int*, int*) { return Unbuilt("WorldBossUndeadBattleFrame::SendSoldier"); }  // the place may move
    bool IsFighting() { return Unbuilt("WorldBossUndeadBattleFrame::IsFighting"); }
    bool IsHeroDead() { return Unbuilt("WorldBossUndeadBattleFrame::IsHeroDead"); }  // the user's
    void HeroDead(int) { Unbuilt("WorldBossUndeadBattleFrame::HeroDead"); }
};
