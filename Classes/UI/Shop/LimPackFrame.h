#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A pack that is sold for a short time.
class LimPackFrame : public BaseFrame {
  public:
    static inline Single<LimPackFrame> m_pThis;
    void Show() override { Unbuilt("LimPackFrame::Show"); }
};
