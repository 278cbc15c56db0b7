#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The bag.
class BagFrameNew : public BaseFrame {
  public:
    static inline Single<BagFrameNew> m_pThis;
    void Refresh(bool) { Unbuilt("BagFrameNew::Refresh"); }
    void UpdateGrid() { Unbuilt("BagFrameNew::UpdateGrid"); }
};
