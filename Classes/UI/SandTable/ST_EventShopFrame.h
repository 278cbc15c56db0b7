#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A shop that turns up on the sand table.
class ST_EventShopFrame : public BaseFrame {
  public:
    static inline Single<ST_EventShopFrame> m_pThis;
    void BuyItem(int) { Unbuilt("ST_EventShopFrame::BuyItem"); }  // in a slot
};
