#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Holiday gifts.
class HolidayGiftFrame : public BaseFrame {
  public:
    static inline Single<HolidayGiftFrame> m_pThis;
    void Update(float) { Unbuilt("HolidayGiftFrame::Update"); }
    void ResetAll() { Unbuilt("HolidayGiftFrame::ResetAll"); }
};
