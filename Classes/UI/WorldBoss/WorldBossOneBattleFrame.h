#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The battle against the world boss.
class WorldBossOneBattleFrame : public BaseFrame {
  public:
    static inline Single<WorldBossOneBattleFrame> m_pThis;
    void ClearData() { Unbuilt("WorldBossOneBattleFrame::ClearData"); }
    void Update(float) { Unbuilt("WorldBossOneBattleFrame::Update"); }
};
