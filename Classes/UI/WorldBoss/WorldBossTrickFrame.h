#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A trial before the battle against the world boss.
class WorldBossTrickFrame : public BaseFrame {
  public:
    static inline Single<WorldBossTrickFrame> m_pThis;
    void ExitTrick() { Unbuilt("WorldBossTrickFrame::ExitTrick"); }
};
