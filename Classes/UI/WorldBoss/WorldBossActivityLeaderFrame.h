#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Leads an attack on a world boss.
class WorldBossActivityLeaderFrame : public BaseFrame {
  public:
    static inline Single<WorldBossActivityLeaderFrame> m_pThis;
    void RemoveHero(int) { Unbuilt("WorldBossActivityLeaderFrame::RemoveHero"); }
};
