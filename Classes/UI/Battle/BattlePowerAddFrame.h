#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Shows a gain of battle power.
class BattlePowerAddFrame : public BaseFrame {
  public:
    static inline Single<BattlePowerAddFrame> m_pThis;
    void SetBattlePower(int) { Unbuilt("BattlePowerAddFrame::SetBattlePower"); }
};
