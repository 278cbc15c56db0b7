#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The battles against other players.
class PvpMainFrame : public BaseFrame {
  public:
    static inline Single<PvpMainFrame> m_pThis;
    void Update(float) { Unbuilt("PvpMainFrame::Update"); }
    int GetSeason() { return Unbuilt("PvpMainFrame::GetSeason"); }  // 0: none
    void RefreshDailyData() { Unbuilt("PvpMainFrame::RefreshDailyData"); }
    void ClearData() { Unbuilt("PvpMainFrame::ClearData"); }
};
