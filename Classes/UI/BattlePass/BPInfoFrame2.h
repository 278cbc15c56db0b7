#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The second battle pass at a glance.
class BPInfoFrame2 : public BaseFrame {
  public:
    static inline Single<BPInfoFrame2> m_pThis;
    void Refresh() { Unbuilt("BPInfoFrame2::Refresh"); }
};
