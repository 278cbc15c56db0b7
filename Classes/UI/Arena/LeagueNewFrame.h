#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The league.
class LeagueNewFrame : public BaseFrame {
  public:
    static inline Single<LeagueNewFrame> m_pThis;
    void Refresh() { Unbuilt("LeagueNewFrame::Refresh"); }
    void Show() override { UnbuiltScreen("LeagueNewFrame::Show"); }
};
