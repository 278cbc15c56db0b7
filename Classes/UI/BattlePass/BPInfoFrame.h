#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The battle pass at a glance.
class BPInfoFrame : public BaseFrame {
  public:
    static inline Single<BPInfoFrame> m_pThis;
    void Refresh() { Unbuilt("BPInfoFrame::Refresh"); }
};
