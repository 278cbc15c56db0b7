#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The guild war.
class GVGMainFrame : public BaseFrame {
  public:
    static inline Single<GVGMainFrame> m_pThis;
    void RefreshNobility() { Unbuilt("GVGMainFrame::RefreshNobility"); }
};
