#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The festivals.
class FestivalFrame : public BaseFrame {
  public:
    static inline Single<FestivalFrame> m_pThis;
    void DoRequestFestivalExchange() { Unbuilt("FestivalFrame::DoRequestFestivalExchange"); }
};
