#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The curtain before a championship battle.
class InterludeBattleFrame : public BaseFrame {
  public:
    static inline Single<InterludeBattleFrame> m_pThis;
    void PlayEnd() { Unbuilt("InterludeBattleFrame::PlayEnd"); }
};
