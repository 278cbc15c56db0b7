/*
 * Shows the team's reports or its enemies, depending on the tab. A click on a tab swaps the
 * visible list, sends the matching request and sets m_isWaiting; both answers run through _take,
 * which clears it and binds the rows once the list is complete.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmBattleReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Tabs.h"

constexpr int Enemies = 2;  // the tag of the tab for enemies

void InfinityRealmBattleReportFrame::_initUI() {
    Click("#BtnClose", [this] { Close(false); });
    _bindTabClick("#CanvasTab", &InfinityRealmBattleReportFrame::_clickTab);
    m_reports.Bind(this, "#CanvasList.ListBox", &InfinityRealmBattleReportFrame::_fillReport);
    m_enemies.Bind(this, "#CanvasBattle.ListBox", &InfinityRealmBattleReportFrame::_fillEnemy);
}

void InfinityRealmBattleReportFrame::_initData() {
    // If an answer was lost during the last visit, the tabs would otherwise stay locked.
    m_isWaiting = false;
    Visible({{"#CanvasList", true}, {"#CanvasBattle", false}, {"#CanvasEmpty", false}});
    auto* tabs = Get<D_Canvas>("#CanvasTab");
    m_tab = TabAt(tabs, 0);
    // Only draws the first tab as chosen. No click handler runs, so the request for it follows by
    // hand.
    _doActionAsTabUI(tabs, m_tab, true, {});
    RequestInfinityRealmReport(0);
}

void InfinityRealmBattleReportFrame::Close(bool animated) {
    FormBase2::Close(animated);
    // Close can be called before the layout has been loaded, when there are no lists to empty.
    if (!GetRoot()) return;
    m_reports.BindItemDatas({});
    m_enemies.BindItemDatas({});
}

void InfinityRealmBattleReportFrame::_clickTab(D_Control* tab) {
    // The click is turned down while an answer is due, and the bar is drawn with the old tab
    // again, so that it agrees with the list below.
    if (m_isWaiting) return void(_doActionAsTabUI(Get<D_Canvas>("#CanvasTab"), m_tab, true, {}));
    m_tab = tab;
    const int kind = tab->getTag();
    Visible({{"#CanvasList", kind != Enemies}, {"#CanvasBattle", kind == Enemies}});
    // Apart from the enemies' tab, a tab's tag is itself the kind of report to ask for.
    kind == Enemies ? RequestInfinityRealmEnemyList() : RequestInfinityRealmReport(kind);
    m_isWaiting = true;
}

// Serves both kinds of answer. The template can stand in this file because its two callers do too;
// a call from another file would not link.
template <class Row, class Part>
void InfinityRealmBattleReportFrame::_take(RealmList<Row>& incoming, D_ListBox_Binder<Row>& rows, const Part& part) {
    if (!IsShow()) return;
    // The first part already unlocks the tabs, even if more parts are to follow.
    m_isWaiting = false;
    if (!incoming.Add(part)) return;
    std::vector<Row> all = incoming.Take();
    Visible("#CanvasEmpty", all.empty());
    rows.HighlightItemCell(-1);
    rows.BindItemDatas(all);
}

void InfinityRealmBattleReportFrame::RespInfinityRealmReportInfo(const MSG_RESP_IR_BATTLE_REPORT& part) {
    _take(m_incomingReports, m_reports, part);
}
void InfinityRealmBattleReportFrame::RespInfinityRealmEnemy(const MSG_RESP_IR_ENEMY_LIST& part) {
    _take(m_incomingEnemies, m_enemies, part);
}

void InfinityRealmBattleReportFrame::_fillReport(D_Canvas& row, const MsgIRReportInfo& report) {
    enum { Fought = 195041, Beaten = 195042, Found = 195043 };
    row.Text("LabelTime", FormatTimeToMDHMS(report.time));
    row.Text("LabelName", RealmName(report.name).Plain());
    const T_InfinityEvent* event = StaticDB::GetInfinityRealmEventInfo(report.event);
    // Empties the text for an event unknown to the tables, since the row may still show another
    // report's.
    if (!event) return row.Text("LabelDes", "");
    const char *layer = GetTextInfo(NameOfRealmLayer(report.layer)), *name = GetTextInfo(event->Name);
    const int value = report.value, teamPoints = report.teamPoints;
    const bool isFight = event->EventType == RealmEvent_Fight;
    // Only this text takes a fifth value. A fight with 12 team points uses Beaten, one with 0 uses
    // Fought and leaves the points out. The order of the values must fit the placeholders of the
    // texts.
    if (isFight && teamPoints) return row.TextId("LabelDes", Beaten, layer, name, value, teamPoints);
    row.TextId("LabelDes", isFight ? Fought : Found, layer, name, value);
}

void InfinityRealmBattleReportFrame::_fillEnemy(D_Canvas& row, const MsgIREnemyInfo& enemy) {
    row.Text("LabelTime", FormatTimeToMDHMS(enemy.time));
    row.Text("LabelName", RealmName(enemy.name).Plain());
    row.Text("LabelPower", "%d", i32(enemy.power));
    row.Get<D_AvatarCanvas>("AvatarCanvas")->SetAvatar(HeadInfo(enemy.head));
    row.Get<D_AvatarCanvas>("AvatarCanvas")->SetTouchUserId(enemy.user);
    row.Image("ImgResult", enemy.hasWon ? "ui/res/email/rp_win.png" : "ui/res/email/rp_lost.png");
}
