#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A battle with the undead boss.
class WorldBossUndeadBattleFrame : public BaseFrame {
  public:
    static inline Single<WorldBossUndeadBattleFrame> m_pThis;
    void Update(float) { Unbuilt("WorldBossUndeadBattleFrame::Update"); }
};
