#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The league.
class LeagueNewFrame : public BaseFrame {
  public:
    static inline Single<LeagueNewFrame> m_pThis;
    void Show() override { Unbuilt("LeagueNewFrame::Show"); }
};
