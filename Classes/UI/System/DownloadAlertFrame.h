#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Tells of a download.
class DownloadAlertFrame : public BaseFrame {
  public:
    static inline Single<DownloadAlertFrame> m_pThis;
    void Update() { Unbuilt("DownloadAlertFrame::Update"); }
    using BaseFrame::Show;
    void Show(int) { Unbuilt("DownloadAlertFrame::Show"); }
};
