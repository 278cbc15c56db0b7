#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A best-of-three battle.
class Best3BattleFrame : public BaseFrame {
  public:
    static inline Single<Best3BattleFrame> m_pThis;
    void FinishReportPlay() { Unbuilt("Best3BattleFrame::FinishReportPlay"); }
    void FinishNGBReportPlay() { Unbuilt("Best3BattleFrame::FinishNGBReportPlay"); }
};
