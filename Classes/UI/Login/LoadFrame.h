#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The loading screen.
class LoadFrame : public BaseFrame {
  public:
    static inline Single<LoadFrame> m_pThis;
    void SetProgressCur(int) { Unbuilt("LoadFrame::SetProgressCur"); }
};
