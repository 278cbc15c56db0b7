#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The report of a defence.
class DefensiveBattleReportFrame : public BaseFrame {
  public:
    static inline Single<DefensiveBattleReportFrame> m_pThis;
    bool ShowInstanceCleanInfo() { return Unbuilt("DefensiveBattleReportFrame::ShowInstanceCleanInfo"); }
    void SetHeroAddExpMap(const std::map<i32, i32>&) { Unbuilt("DefensiveBattleReportFrame::SetHeroAddExpMap"); }
    void ClearHeroAddExpMap() { Unbuilt("DefensiveBattleReportFrame::ClearHeroAddExpMap"); }
};
