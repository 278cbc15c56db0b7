#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Treasure chests of the sand table.
class ST_StreasureChestFrame : public BaseFrame {
  public:
    static inline Single<ST_StreasureChestFrame> m_pThis;
    void BuyItem(int) { Unbuilt("ST_StreasureChestFrame::BuyItem"); }  // opens a slot
};
