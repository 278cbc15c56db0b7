#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Tells of a download.
class DownloadAlertFrame : public BaseFrame {
  public:
    static inline Single<DownloadAlertFrame> m_pThis;
    void Update() { Unbuilt("DownloadAlertFrame::Update"); }
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("DownloadAlertFrame::Show"); }
};
