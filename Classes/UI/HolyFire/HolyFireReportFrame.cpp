/*
 * Lists the attacks on the player and lets him strike back or watch a fight. Opening the screen
 * drops the old reports, shows an empty list and requests new ones, whose arrival fills the list
 * through the event. For a video, the screen closes behind an interlude while the file is
 * requested, and ReplayBack then either starts the video or returns to the list. The id in
 * m_watched links these two steps.
 */
#include "Classes/UI/HolyFire/HolyFireReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/HolyFire/HolyFireBattleReportFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireNewFormationForm.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

static Player_HolyFire* fire() { return Player_HolyFire::m_pThis; }

void HolyFireReportFrame::_initData() {
    constexpr int OfTheFire = 3;
    WriteTexts(*this, {{"Tip", 133095}});
    // Listening starts before the request, so that the answer can't be missed.
    Listen(HolyFireReportsChanged, &HolyFireReportFrame::_initList);
    // Dropped before the first _initList, so reports from an earlier visit don't appear while the
    // new ones are on their way.
    fire()->ForgetReports();
    _initList();
    RequestGVGBattleReport(OfTheFire);
}

void HolyFireReportFrame::_initList() {
    constexpr int Title = 36295;
    const auto& reports = fire()->GetReports();
    SetTitle(FormatText(GetTextInfo(Title), {reports.size()}));
    TextId("Times", Phrase::AttacksLeft, int(fire()->GetInfo().attacks));
    Visible("Tip", reports.empty());
    auto* list = Get<D_ListBox>("List");
    list->RemoveAll();
    for (const MSG_GVG_FLAME_REPORT_TEMP& report : reports) _fill(*list->Append()->Get<D_Canvas>("Item"), report);
}

void HolyFireReportFrame::_fill(D_Canvas& item, const MSG_GVG_FLAME_REPORT_TEMP& report) {
    constexpr int Held = 34104, Lost = 34105, Videos = 4;
    constexpr engine::Color Green{143, 255, 53}, Red{250, 93, 38};
    constexpr engine::Color OnWon{148, 94, 50}, OnLost{78, 74, 72};
    const bool isHeld = report.result;
    item.Text("Name", PlainText(TextOf(report.name)));
    item.Get<D_Label>("Name")->SetColor(isHeld ? OnWon : OnLost);
    item.TextId("Label", isHeld ? Held : Lost);
    item.Get<D_Label>("Label")->SetColor(isHeld ? Green : Red);
    for (const char* half : {"bkg.a1", "bkg.a2"})
        item.Image(half, "ui/res/report/%s.png", isHeld ? "email_bk_win" : "email_bk_lose");
    // The loss is shown as a negative number: 120 becomes -120. The cast comes before the minus,
    // so the sign holds even for an unsigned value.
    item.Text("Num", "%d", -int(report.lost));
    // A report less than a second old counts as one second old.
    item.TextId("Time", Phrase::Ago, FormateTimeTrim(std::max(report.seconds, 1), 1));
    WriteTexts(item, {{"btn.Label", 36288}});
    // Opens the line-up with the player from this report as the target. His id is copied, as the
    // report may be gone by the time of the click.
    item.Click("btn", [user = report.user] { HolyFireNewFormationForm::m_pThis->Show(user, true); });
    // A video needs a report id and the Videos bit in the role's setting. Example: 5 contains the
    // bit 4, while 3 does not.
    item.Visible("ImgPlay", report.id && Player_Role::GetRole().battleReports & Videos);
    item.Click("ImgPlay", [this, id = report.id] { _play(id); });
}

void HolyFireReportFrame::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    // Closing by hand leads back to the main frame. _play calls Close directly and so doesn't
    // bring that frame up before a video.
    HolyFireFrame::m_pThis->ShowAgain();
}

// ---- videos

void HolyFireReportFrame::_play(u32 report) {
    constexpr u32 SecondsToTurnBack = 6;
    // ReplayBack receives just a result code, so the report has to be remembered here.
    m_watched = report;
    Close(false);
    InterludeFrame::m_pThis->PlayStart(SecondsToTurnBack, this);
    VideoFileManager::m_pThis->RequestDownload(report, Video_HolyFire);
}

void HolyFireReportFrame::ReplayBack(int problem) {
    constexpr float FadeOut = 0.3f;
    // Any value but 0 means there is no video: the interlude ends, a message appears and the list
    // opens again.
    if (problem) {
        InterludeFrame::m_pThis->PlayEnd(FadeOut);
        ShowMsg(Phrase::NoVideo);
        return Show(false);
    }
    const auto& reports = fire()->GetReports();
    // The report is searched anew by its id, because the list may have changed during the
    // download.
    const auto report = std::ranges::find_if(reports, [this](const auto& one) { return one.id == m_watched; });
    if (report != reports.end()) return HolyFireBattleReportFrame::m_pThis->ShowVideo(*report);
    // Reached if the report is no longer in the list. The video state is left and the reports are
    // shown again.
    GameStateMgr::m_pThis->PopGameState(State_BattleVideo);
    Show(false);
}
