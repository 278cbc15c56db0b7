#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The loading screen.
class LoadFrame : public BaseFrame {
  public:
    static inline Single<LoadFrame> m_pThis;
    LoadFrame() : BaseFrame("load.xml") {}
    void SetProgressMax(int) { Unbuilt("LoadFrame::SetProgressMax"); }
    void SetProgressCur(int) { Unbuilt("LoadFrame::SetProgressCur"); }
};
