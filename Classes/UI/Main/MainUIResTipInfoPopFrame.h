#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What a resource of the main screen is, and how much of it there is.
class MainUIResTipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<MainUIResTipInfoPopFrame> m_pThis;
    void ShowNewTDEXPTip() { Unbuilt("MainUIResTipInfoPopFrame::ShowNewTDEXPTip"); }
};
