#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The league.
class LeagueNewFrame : public BaseFrame {
  public:
    static inline Single<LeagueNewFrame> m_pThis;
    void Refresh() { Unbuilt("LeagueNewFrame::Refresh"); }
    void Show() override { Unbuilt("LeagueNewFrame::Show"); }
};
