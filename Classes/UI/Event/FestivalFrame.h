#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The festivals.
class FestivalFrame : public BaseFrame {
  public:
    static inline Single<FestivalFrame> m_pThis;
    int GetHelpTextId() { return Unbuilt("FestivalFrame::GetHelpTextId"); }  // 0: no festival
    void DoRequestFestivalExchange() { Unbuilt("FestivalFrame::DoRequestFestivalExchange"); }
};
