#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A reward for watching a video.
class WatchVideoFrame : public BaseFrame {
  public:
    static inline Single<WatchVideoFrame> m_pThis;
    void onVideoRewardByAds() { Unbuilt("WatchVideoFrame::onVideoRewardByAds"); }
};
