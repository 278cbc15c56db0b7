#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The main screen of the alliance's city.
class CD_MainFrame : public BaseFrame {
  public:
    static inline Single<CD_MainFrame> m_pThis;
    void ResetControl() { Unbuilt("CD_MainFrame::ResetControl"); }
    void RefreshTipBtn(bool) { Unbuilt("CD_MainFrame::RefreshTipBtn"); }
};
