#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Waits for an advertising video.
class VideoLoadingFrame : public BaseFrame {
  public:
    static inline Single<VideoLoadingFrame> m_pThis;
    void closeFrame() { Unbuilt("VideoLoadingFrame::closeFrame"); }
    void timeOutCloseFrame() { Unbuilt("VideoLoadingFrame::timeOutCloseFrame"); }
    void showAdsLoadFrame(int) { Unbuilt("VideoLoadingFrame::showAdsLoadFrame"); }
};
