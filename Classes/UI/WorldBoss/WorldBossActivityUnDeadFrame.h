#pragma once
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The Bone King, a world boss whom the player has to call before one hero can fight him. His reward comes by letter.
class WorldBossActivityUnDeadFrame : public WorldBossActivityFrame {
  public:
    static inline Single<WorldBossActivityUnDeadFrame> m_pThis;
    WorldBossActivityUnDeadFrame()
        : WorldBossActivityFrame("WorldBossActivityUnDead.xml", WB_Undead, {.info = "InfoTrick"}, 45) {}

  private:
    void _initData() override;
    void _fill() override;
    void _challenge() override;
};
