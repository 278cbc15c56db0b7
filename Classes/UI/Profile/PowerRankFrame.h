#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The ranking by battle power.
class PowerRankFrame : public BaseFrame {
  public:
    static inline Single<PowerRankFrame> m_pThis;
    void Update(float) { Unbuilt("PowerRankFrame::Update"); }
};
