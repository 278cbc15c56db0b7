#pragma once
#include "Classes/UI/WorldBoss/WorldBossActivityFrame.h"

// The boss who leaves when enough has been given to him.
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
    void _measure();  // what he can give
    void _change(int steps);
    void _press(D_Control* button);
    void _hold(D_Control* button);
    void _showAmount();
    void _donate();

    u8 m_kind = 1;  // of the four resources
    int m_amount = 0, m_least = 0, m_most = 0, m_room = 0, m_held = 0;
    int m_pace = 0;  // steps of the next move while a button is held
};
