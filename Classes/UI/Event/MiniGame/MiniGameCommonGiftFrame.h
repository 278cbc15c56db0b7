#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Gifts of the mini-games.
class MiniGameCommonGiftFrame : public BaseFrame {
  public:
    static inline Single<MiniGameCommonGiftFrame> m_pThis;
    void RequestByAds() { Unbuilt("MiniGameCommonGiftFrame::RequestByAds"); }
};
