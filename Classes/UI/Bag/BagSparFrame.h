#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The runes in the bag.
class BagSparFrame : public BaseFrame {
  public:
    static inline Single<BagSparFrame> m_pThis;
    void RefreshView() { Unbuilt("BagSparFrame::RefreshView"); }
};
