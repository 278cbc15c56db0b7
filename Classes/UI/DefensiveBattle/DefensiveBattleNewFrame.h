#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Battles in defence of the city.
class DefensiveBattleNewFrame : public BaseFrame {
  public:
    static inline Single<DefensiveBattleNewFrame> m_pThis;
    void ClearFlag() { Unbuilt("DefensiveBattleNewFrame::ClearFlag"); }
    void DoRequestInstanceStart() { Unbuilt("DefensiveBattleNewFrame::DoRequestInstanceStart"); }
    void RefreshTimes() { Unbuilt("DefensiveBattleNewFrame::RefreshTimes"); }
};
