/*
 * Each call hands the method's own qualified name to Unbuilt; IsInstanceCleanInfo also returns its
 * result. The message and the map passed in aren't read, so a forward declaration of the union is
 * enough.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

union MSG_RESP_INSTANCE_CLEAN;

// The report of a defence.
class DefensiveBattleReportFrame : public BaseFrame {
  public:
    static inline Single<DefensiveBattleReportFrame> m_pThis;
    bool IsInstanceCleanInfo() { return Unbuilt("DefensiveBattleReportFrame::IsInstanceCleanInfo"); }
    void ShowInstanceCleanInfo(const MSG_RESP_INSTANCE_CLEAN*) {
        Unbuilt("DefensiveBattleReportFrame::ShowInstanceCleanInfo");
    }
    void SetHeroAddExpMap(const std::map<i32, i32>&) { Unbuilt("DefensiveBattleReportFrame::SetHeroAddExpMap"); }
    void ClearHeroAddExpMap() { Unbuilt("DefensiveBattleReportFrame::ClearHeroAddExpMap"); }
};
