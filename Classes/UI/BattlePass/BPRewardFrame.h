#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The rewards of the battle pass.
class BPRewardFrame : public BaseFrame {
  public:
    static inline Single<BPRewardFrame> m_pThis;
    void Update(float) { Unbuilt("BPRewardFrame::Update"); }
};
