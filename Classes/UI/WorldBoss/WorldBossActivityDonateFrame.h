#pragma once
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The Beggar, a world boss who leaves when players have given him enough.
class WorldBossActivityDonateFrame : public WorldBossActivityFrame {
  public:
    static inline Single<WorldBossActivityDonateFrame> m_pThis;
    WorldBossActivityDonateFrame()
        : WorldBossActivityFrame("WorldBossActivityDonate.xml", WB_Donate, {.info = "InfoCanvas"}) {}

  private:
    void _initUI() override;
    void _beginData() override;
    void _fill() override;
    void _select(int direction);
    void _measure();  // computes how much the player can give
    void _change(int steps);
    void _press(D_Control* button);
    void _hold(D_Control* button);
    void _showAmount();
    void _donate();

    u8 m_kind = 1;  // the chosen one of the four resources, from 1
    int m_amount = 0, m_least = 0, m_most = 0, m_room = 0, m_held = 0;
    int m_pace = 0;  // amount added by the next step while a button is held
};
