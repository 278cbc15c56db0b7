#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The user's alliance.
class ConsortiaNewMainFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaNewMainFrame> m_pThis;
    void Show() override { Unbuilt("ConsortiaNewMainFrame::Show"); }
};
