/*
 * Declares a holiday gift screen whose methods do no work of their own and just pass their names
 * to UnbuiltScreen() or Unbuilt().
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Holiday gifts.
class HolidayGiftFrame : public BaseFrame {
  public:
    static inline Single<HolidayGiftFrame> m_pThis;
    void Show() override { UnbuiltScreen("HolidayGiftFrame::Show"); }
    float GetCurHolidayGiftTime() { return Unbuilt("HolidayGiftFrame::GetCurHolidayGiftTime"); }
    int GetCurHolidayGiftIcon() { return Unbuilt("HolidayGiftFrame::GetCurHolidayGiftIcon"); }
};
