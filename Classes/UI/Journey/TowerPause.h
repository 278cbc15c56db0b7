#pragma once
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"

// Pauses a battle of the towers of the pass while a screen lies over it.
class TowerPause {
  public:
    void Begin() { m_isHeld = TowerDefenseMainFrame::m_pThis->battle.IsFighting() && tower()->ShowUI(true); }
    void End() {
        if (std::exchange(m_isHeld, false)) tower()->ShowUI(false);
    }

  private:
    static EndlessTowerInterface* tower() { return EndlessTowerInterface::Instance(); }
    bool m_isHeld = false;
};
