#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Offers more slots for the bag.
class OpenBoxPopFrame : public BaseFrame {
  public:
    static inline Single<OpenBoxPopFrame> m_pThis;
    void DoShow(int) { Unbuilt("OpenBoxPopFrame::DoShow"); }
};
