#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The defence of the alliance city.
class CD_GuildDefendFrame : public BaseFrame {
  public:
    static inline Single<CD_GuildDefendFrame> m_pThis;
    void ReplayBack(int) { Unbuilt("CD_GuildDefendFrame::ReplayBack"); }
};
