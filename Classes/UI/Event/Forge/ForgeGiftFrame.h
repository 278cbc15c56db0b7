#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Gifts of the forge.
class ForgeGiftFrame : public BaseFrame {
  public:
    static inline Single<ForgeGiftFrame> m_pThis;
    void RequestByAds() { Unbuilt("ForgeGiftFrame::RequestByAds"); }
};
