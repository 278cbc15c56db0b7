#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Battles in defence of the city.
class DefensiveBattleNewFrame : public BaseFrame {
  public:
    static inline Single<DefensiveBattleNewFrame> m_pThis;
    bool IsAsking() const { return m_asks; }  // for a battle, or for its rewards without one
    void SetFlag() { m_asks = true; }
    void ClearFlag() { m_asks = false; }
    void DoRequestInstanceStart() { Unbuilt("DefensiveBattleNewFrame::DoRequestInstanceStart"); }
    void RefreshTimes() { Unbuilt("DefensiveBattleNewFrame::RefreshTimes"); }

  private:
    bool m_asks = false;
};
