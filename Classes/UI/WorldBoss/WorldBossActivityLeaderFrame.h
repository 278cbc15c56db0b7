#pragma once
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The Legion, a world boss whom six heroes fight.
class WorldBossActivityLeaderFrame : public WorldBossActivityFrame {
  public:
    static inline Single<WorldBossActivityLeaderFrame> m_pThis;
    WorldBossActivityLeaderFrame()
        : WorldBossActivityFrame("WorldBossActivityLeader.xml", WB_Legion, {.info = "InfoCanvas"}, 47) {}

  private:
    void _initUI() override;
    void _fill() override;
    void _challenge() override;
    void _updateTime() override;
};
