#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The battles against other players.
class PvpMainFrame : public BaseFrame {
  public:
    static inline Single<PvpMainFrame> m_pThis;
    int GetSeason() { return Unbuilt("PvpMainFrame::GetSeason"); }  // 0: none
};
