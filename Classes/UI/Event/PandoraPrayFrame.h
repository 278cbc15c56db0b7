/*
 * Show replaces the one of BaseFrame and only passes its name to Unbuilt.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Prayers to the dice.
class PandoraPrayFrame : public BaseFrame {
  public:
    static inline Single<PandoraPrayFrame> m_pThis;
    void Show() override { Unbuilt("PandoraPrayFrame::Show"); }
};
