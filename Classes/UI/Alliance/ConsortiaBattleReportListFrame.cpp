/*
 * Lists the attacks on the player with their outcome, and keeps the list fresh while the frame is
 * open. A timer asks for the reports through Player_ConsortiaBattle; when they come, an event has
 * the whole list built again from what is stored there. The player's half of each cell is filled
 * from his own data, the enemy's half from the report.
 */
#include "Classes/UI/Alliance/ConsortiaBattleReportListFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

void ConsortiaBattleReportListFrame::_initUI() {
    Click("#CanvasMain.ButtonClose", [this] { Close(true); });
}

void ConsortiaBattleReportListFrame::_initData() {
    Listen(SecondPassed, &ConsortiaBattleReportListFrame::_updateTime);
    Listen(ConsortiaBattleReportsCame, &ConsortiaBattleReportListFrame::_updateReportListUI);
    Get<D_ListBox>("#CanvasMain.ListReport")->RemoveAll();  // it begins at the top again
    // The list has just been emptied, so its count differs from the number of reports and the old
    // offset isn't put back. With no reports at all there's nothing to scroll.
    _updateReportListUI();
}

void ConsortiaBattleReportListFrame::_updateTime(float seconds) {
    constexpr float Pause = 5;
    // The counter starts at 0, so the first tick already asks. After that, ticks of 1 second take
    // it from 5 through 4, 3, 2, 1 and 0, and the sixth, at -1, asks again.
    if ((m_untilNext -= seconds) >= 0) return;
    m_untilNext = Pause;
    Player_ConsortiaBattle::m_pThis->MyRequestConsortiaBattleReport();
}

void ConsortiaBattleReportListFrame::_updateReportListUI() {
    constexpr int Most = 199;
    const auto& reports = Player_ConsortiaBattle::m_pThis->WatchConsortiaBattleReport();
    // 199 is still shown as a number; from 200 on it reads "199+".
    const auto count = [](int n) { return n > Most ? "199+" : std::to_string(n); };
    Text("#CanvasMain.LabelNum1", count(reports.held));
    Text("#CanvasMain.LabelNum2", count(reports.lost));
    Visible("#CanvasEmpty", reports.list.empty());
    auto* list = Get<D_ListBox>("#CanvasMain.ListReport");
    // The offset and the old count must be read before RemoveAll, which takes both away.
    const engine::Point offset = list->GetViewOffset();
    const bool isSame = list->Count() == int(reports.list.size());
    list->RemoveAll();
    for (const ConsortiaBattleReport& report : reports.list)
        _fill(*list->Append()->Get<D_Canvas>("CanvasCell1"), report);
    // As long as the number of reports is the same, the player keeps his place in the list over
    // the regular refresh. When it has changed, the rows have moved and the old offset would no
    // longer fit.
    if (isSame) list->AdjustViewOffset(offset);
}

void ConsortiaBattleReportListFrame::_fill(D_Canvas& cell, const ConsortiaBattleReport& report) {
    constexpr int Lost = 34105;
    constexpr engine::Color Green{119, 236, 43}, Red{255, 38, 38};
    constexpr const char *Won = "ui/res/email/rp_win.png", *Beaten = "ui/res/email/rp_lost.png";
    // Points tell the outcome: any value but 0 means that the city held.
    const bool isHeld = report.points;
    cell.TextId("LabelResult", isHeld ? Phrase::Victory : Lost);
    for (const char* label : {"LabelResult", "CanvasSelf.LabelSchedule"})
        cell.Get<D_Label>(label)->SetColor(isHeld ? Green : Red);
    cell.Image("CanvasSelf.ImgResult", std::string_view(isHeld ? Won : Beaten));
    // The enemy gets the opposite picture: when the city held, he is the one who was beaten.
    cell.Image("CanvasEnemy.ImgResult", std::string_view(isHeld ? Beaten : Won));
    cell.Text("CanvasSelf.LabelSchedule", "%d%%", int(Player_Attack::GetWinFlag(report.result).percent));
    cell.TextId("LabelTime", Phrase::Ago, FormateTimeTrim(report.seconds, 1));

    // This is null when the player has no alliance record; then his alliance name is empty and his
    // flag isn't set. The flag is also left alone when the tables don't know the banner.
    const auto* own = GetMainPlayer()->GetConsortiaMySelf();
    cell.Text("CanvasSelf.LabelMember", std::string_view(GetMainPlayer()->GetName()));
    cell.Text("CanvasSelf.LabelName", own ? own->name() : "");
    if (own && StaticDB::GetCorpsBannerInfo(own->bannerId))
        cell.Get<D_AllianceFlagCanvas>("CanvasSelf.CanvasFlag")->SetFlag(own->bannerId);
    cell.Text("CanvasEnemy.LabelMember", PlainText(TextOf(report.name)));
    cell.Text("CanvasEnemy.LabelName", PlainText(TextOf(report.alliance)));
    cell.Get<D_AllianceFlagCanvas>("CanvasEnemy.CanvasFlag")->SetFlag(report.banner);
    // Points are shown only for an attack that was held off, as they are 0 otherwise.
    cell.Visible("CanvasSelf.I1", isHeld);
    cell.Text("CanvasSelf.LabelCount", isHeld ? std::to_string(u32(report.points)) : "");
}
