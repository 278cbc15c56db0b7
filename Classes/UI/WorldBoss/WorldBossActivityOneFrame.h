#pragma once
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The Besieger, a world boss whose monsters attack a copy of the player's city.
class WorldBossActivityOneFrame : public WorldBossActivityFrame {
  public:
    static inline Single<WorldBossActivityOneFrame> m_pThis;
    WorldBossActivityOneFrame()
        : WorldBossActivityFrame(
              "WorldBossActivityOne.xml", WB_One,
              {.info = "InfoCanvas", .reward = "InfoCanvas.BtnReward", .challenge = "InfoCanvas.BtnChallenge"}, 46) {}

  private:
    void _fill() override;
    void _challenge() override;
};
