/*
 * Lists up to three past duels in words and plays the replay of one. Show stores the reports,
 * _initData fills the cells from them, and _play remembers the chosen place and asks for the
 * video. ReplayBack later gets just a problem number, so it finds the duel again through
 * m_watched.
 */
#include "Classes/UI/Arena/RacingAlertReplayFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "uitoolkit/D_Canvas.h"

void RacingAlertReplayFrame::Show(std::vector<NewRacingReportInfo> reports, bool animated) {
    // Must come before the screen is shown, since the cells are filled from m_reports.
    m_reports = std::move(reports);
    Show(animated);
}

void RacingAlertReplayFrame::_initData() {
    constexpr int Title = 1512;
    SetTitleId(Title);
    Get<D_Canvas>("CanvasMain")->ForEach("CanvasCell%d", 1, 3, [this](D_Canvas& cell, int n) { _fill(cell, n - 1); });
}

// The text names the ranks only if they have changed.
static std::string tell(const NewRacingReportInfo& report) {
    const auto say = [&](int text, int change = 0) {
        // A duel from this very second counts as one second old. The change goes in without its
        // sign, as the chosen text already says whether ranks were won or lost.
        const std::string time = FormateTime(std::max(report.seconds, 1u), Time_Seconds, true);
        return FormatText(GetTextInfo(text), {time, report.Name(), std::abs(change)});
    };
    if (report.attacked) return !report.won ? say(60306) : report.change < 1 ? say(34853) : say(60304, report.change);
    if (report.won == 1) return say(60307);
    return report.change < 0 ? say(60305, report.change) : say(34854);
}

void RacingAlertReplayFrame::_fill(D_Canvas& cell, int place) {
    constexpr u16 Videos = 8;
    cell.setVisible(place < int(m_reports.size()));
    // Leaves before m_reports is read at a place it doesn't have.
    if (!cell.isVisible()) return;
    cell.Text("Label", tell(m_reports[place]));
    cell.Enable("ButtonPlay", Player_Role::GetRole().battleReports & Videos);
    cell.Click("ButtonPlay", [this, place] { _play(place); });
}

void RacingAlertReplayFrame::_play(int place) {
    constexpr u32 SecondsToTurnBack = 6;
    m_watched = place;
    InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, this);
    VideoFileManager::m_pThis->RequestDownload(m_reports[place].video, Video_Racing);
}

const NewRacingReportInfo* RacingAlertReplayFrame::GetRacingReportInfo() const {
    // The range check covers the -1 from before the first replay and a place beyond the end of a
    // shorter, newer list.
    return m_watched >= 0 && m_watched < int(m_reports.size()) ? &m_reports[m_watched] : nullptr;
}

// The replay shows the duel from the attacker's side.
void RacingAlertReplayFrame::ReplayBack(int problem) {
    const NewRacingReportInfo* report = GetRacingReportInfo();
    if (problem) {
        InterludeFrame::m_pThis->PlayEnd(0.3f);
        ShowMsg(Phrase::NoVideo);
    } else if (report) {
        // The first value is true if the attacker won: the player attacked and won, or defended
        // and lost.
        ArenaFrame::m_pThis->BattleEnd(!report->attacked == !report->won, report->attacked);
    }
}
