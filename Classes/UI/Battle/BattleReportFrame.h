#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The reports of battles.
class BattleReportFrame : public BaseFrame {
  public:
    static inline Single<BattleReportFrame> m_pThis;
    void RefreshPlunderCoinNum() { Unbuilt("BattleReportFrame::RefreshPlunderCoinNum"); }
    void ClearHeroAddExpMap() { Unbuilt("BattleReportFrame::ClearHeroAddExpMap"); }
};
