#pragma once
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The Trickster, a world boss who is worn down by games.
class WorldBossActivityTrickFrame : public WorldBossActivityFrame {
  public:
    static inline Single<WorldBossActivityTrickFrame> m_pThis;
    WorldBossActivityTrickFrame()
        : WorldBossActivityFrame("WorldBossActivityTrick.xml", WB_Trick, {.info = "InfoTrick"}, 45) {}

  private:
    void _fill() override;
    void _challenge() override;
};
