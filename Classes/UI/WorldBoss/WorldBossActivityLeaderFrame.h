/*
 * Ties the shared boss screen to the Legion's layout and to item 47 as its ticket, and overrides
 * the hooks for the texts, the challenge and the time left.
 */
#pragma once
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The Legion, a world boss whom six heroes fight.
class WorldBossActivityLeaderFrame : public WorldBossActivityFrame {
  public:
    static inline Single<WorldBossActivityLeaderFrame> m_pThis;
    WorldBossActivityLeaderFrame()
        : WorldBossActivityFrame("WorldBossActivityLeader.xml", WB_Legion, {.info = "InfoCanvas"}, 47) {}

  private:
    void _initUI() override;
    void _initData() override { PlayClickSound(); }
    void _fill() override;
    void _challenge() override;
    void _updateTime() override;
};
