#pragma once
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The boss whose monsters come for a copy of the user's city.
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
