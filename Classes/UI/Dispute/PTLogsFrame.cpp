/*
 * Lists battle reports page by page between m_newest and m_oldest. Scrolling out asks for newer
 * reports, and the oldest row coming into sight asks for older ones. RespPTerritoryReport sorts
 * out which kind has come, and the map's red mark is refreshed when a newer report arrives.
 */
#include "Classes/UI/Dispute/PTLogsFrame.h"

#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Dispute/PTMainFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_ListBox.h"

void PTLogsFrame::_initUI() {
    m_list = Get<D_ListBox>("#ListBox");
    m_list->AppendEvent(Evt_IntoSight, {this, &PTLogsFrame::_onAddIn});
    m_list->GetTableView()->SetScrollOutCallBack([this] { RequestPTerritoryReport(m_newest, false); });
}

void PTLogsFrame::_initData() {
    // 0 stands for no report yet, so the first request has no limit.
    m_newest = m_oldest = 0;
    RequestPTerritoryReport(0, false);
}

void PTLogsFrame::_doClose() {
    FormBase2::_doClose();
    m_list->RemoveAll();
    m_reports.clear();
    UserLocalData::s_pInstance->FlushData(ULD_PTERR_TIME);
}

bool PTLogsFrame::KeyBackClick() {
    if (!IsShow()) return false;
    Close(true);
    return true;
}

void PTLogsFrame::_onAddIn(D_Control* row) {
    // Rows may come into sight while they are being added; m_isFilling keeps that from sending
    // requests.
    if (!m_isFilling && u32(row->getTag()) == m_oldest) RequestPTerritoryReport(m_oldest, true);
}

// An answer holds older reports, or reports that are all newer than the listed ones.
void PTLogsFrame::RespPTerritoryReport(const MSG_RESP_PTERRITORY_REPORT* message) {
    if (!IsShow()) return;
    std::vector<PTerritoryReport> reports;
    for (const PTerritoryReport report : message->reports())
        if (!m_reports.contains(report.id)) reports.push_back(report);
    Visible("#Empty", reports.empty() && m_reports.empty());
    if (reports.empty()) return;
    // Answers run from new to old. With 50 as the newest, 55 and 53 are newer, while 40 and 38 are
    // older. This must be worked out before m_newest changes, and the first answer never counts as
    // newer.
    const bool isNewer = m_newest && reports.back().id > m_newest;
    if (m_newest < reports.front().id) {
        m_newest = reports.front().id;
        UserLocalData::s_pInstance->SetPTerrTime(reports.front().time);
        if (auto* map = PTMainFrame::m_pThis.Shown()) map->RefreshRed();
    }
    // A plain minimum would stay at 0 after the first answer.
    m_oldest = m_oldest ? std::min<u32>(m_oldest, reports.back().id) : u32(reports.back().id);
    // Newer rows are added one by one at the top, so 53 goes in before 55 and 55 ends up first.
    if (isNewer) std::ranges::reverse(reports);
    m_isFilling = true;
    for (const PTerritoryReport& report : reports) {
        m_reports[report.id] = report;
        D_Canvas* row = m_list->Append(isNewer, isNewer);
        row->setTag(int(report.id));
        _fill(*row->Get<D_Canvas>("CanvasCell1"), report);
    }
    if (isNewer) m_list->AdjustViewAtIndex(0);
    m_isFilling = false;
}

void PTLogsFrame::_fill(D_Canvas& cell, const PTerritoryReport& report) {
    enum { Won = 194731, Lost = 194732, LostLand = 194734, Beaten = 194718, Held = 194719 };
    const bool hasAttacked = report.hasAttacked, hasWon = report.outcome == 1;
    // At least one second, even if the report's time is level with or ahead of the server clock.
    const std::string age = FormateTimeTrim(int(std::max<i64>(ServerNow() - report.time, 1)), 1);
    if (hasAttacked)
        cell.TextId("L", hasWon ? Won : Lost, age);
    else
        cell.TextId("L", !hasWon ? Held : report.secondOutcome == 1 ? LostLand : Beaten, age, report.Opponent());
    cell.Visible({{"Image", hasAttacked}, {"N", hasAttacked}});
    cell.Text("N", "+%d", i32(report.score));
    cell.Click("Btn", [this, id = u32(report.id)] { _replay(id); });
}

void PTLogsFrame::_replay(u32 id) {
    m_replayed = id;
    RequestPTerritoryAttackReplay(id);
}

// Gives only the report whose replay was asked for last, and null once the frame is closed. The
// pointer is good until _doClose clears the reports.
const PTerritoryReport* PTLogsFrame::GetReportItem(u32 id) const {
    const auto found = m_reports.find(id);
    return IsShow() && id == m_replayed && found != m_reports.end() ? &found->second : nullptr;
}
