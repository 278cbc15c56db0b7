/*
 * Keeps two lists in one window, with the tabs choosing which is visible. For each there is a
 * RealmList that gathers the parts of an answer and a binder that draws the finished rows, and
 * _take carries the data from one to the other.
 */
#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The team's log of the infinity realm: what the members met, and who fought it.
class InfinityRealmBattleReportFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmBattleReportFrame> m_pThis;
    InfinityRealmBattleReportFrame() : FormBase2("InfinityRealmBattleReportFrame.xml", Frame_Centred) {}
    void Close(bool animated) override;
    void RespInfinityRealmReportInfo(const MSG_RESP_IR_BATTLE_REPORT& part);
    void RespInfinityRealmEnemy(const MSG_RESP_IR_ENEMY_LIST& part);

  private:
    void _initUI() override;
    void _initData() override;
    void _clickTab(D_Control* tab);
    void _fillReport(D_Canvas& row, const MsgIRReportInfo& report);
    void _fillEnemy(D_Canvas& row, const MsgIREnemyInfo& enemy);
    template <class Row, class Part>
    void _take(RealmList<Row>& incoming, D_ListBox_Binder<Row>& rows, const Part& part);

    D_ListBox_Binder<MsgIRReportInfo> m_reports;
    D_ListBox_Binder<MsgIREnemyInfo> m_enemies;
    RealmList<MsgIRReportInfo> m_incomingReports;
    RealmList<MsgIREnemyInfo> m_incomingEnemies;
    D_Control* m_tab = nullptr;  // the tab of the shown list
    // True from a click on a tab until the first part of an answer; further clicks are ignored
    // meanwhile.
    bool m_isWaiting = false;
};
