#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Offers a video for a reward.
class WatchVideoFrame : public BaseFrame {
  public:
    static inline Single<WatchVideoFrame> m_pThis;
};
