#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
union MSG_RESP_ECTYPE_CLEAN;
union MSG_RESP_FINISHBATTLE;

// The reports of battles.
class BattleReportFrame : public BaseFrame {
  public:
    static inline Single<BattleReportFrame> m_pThis;
    using BaseFrame::Show;
    void RefreshPlunderCoinNum() { Unbuilt("BattleReportFrame::RefreshPlunderCoinNum"); }
    void ClearHeroAddExpMap() { Unbuilt("BattleReportFrame::ClearHeroAddExpMap"); }
    void Show(const MSG_RESP_FINISHBATTLE*, bool) { Unbuilt("BattleReportFrame::Show"); }
    void setHeroAddExpMap(const std::map<int, int>&) { Unbuilt("BattleReportFrame::setHeroAddExpMap"); }
    void ShowDungeonCleanInfo(const MSG_RESP_ECTYPE_CLEAN*) { Unbuilt("BattleReportFrame::ShowDungeonCleanInfo"); }
};
