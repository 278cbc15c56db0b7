/*
 * Declares a festival frame with one shared instance, whose methods only pass their own names to
 * Unbuilt.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A festival.
class FestivalFrame : public BaseFrame {
  public:
    static inline Single<FestivalFrame> m_pThis;
    int GetHelpTextId() { return Unbuilt("FestivalFrame::GetHelpTextId"); }  // 0: no festival
    void DoRequestFestivalExchange() { Unbuilt("FestivalFrame::DoRequestFestivalExchange"); }
};
