/*
 * Shows a single battle in detail above the list of reports. Show(report) keeps a copy in m_report
 * before the frame opens, because _initData and its helpers draw everything from that copy: the
 * outcome, the plot with its losses and the line-ups. If the player attacked and no battle came of
 * it, the other side gives way to a line with the reason.
 */
#include "Classes/UI/GuildWar/GVGBattleReportPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/UI/GuildWar/GVGReportParts.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ProgressEx.h"

#define INFO "CanvasInfo."

void GVGBattleReportPopFrame::Show(const GVGBattleReport& report) {
    m_report = report;
    Show();
}

void GVGBattleReportPopFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // takes touches before the screen below
    Click("ImgBkg", [this] { Close(false); });
}

void GVGBattleReportPopFrame::_initData() {
    constexpr int Attack = 1207, Defence = 44001, Victory = 1515, Defeat = 1516;
    constexpr int WhyNot[] = {133037, 133066, 133065, 133067};
    const bool hasWon = HasWon(m_report);
    // Who was attacked sees by whom, even if no battle came of it.
    const bool showsOther = m_report.hasDefended || m_report.result <= GVGResult_DefenderWon;
    Image(INFO "ReportResultCanvs.ReportResultImg",
          hasWon ? "ui/res/gvg/reportresult1.png" : "ui/res/gvg/reportresult2.png");
    TextId(INFO "ReportResultCanvs.ReportResultLab", hasWon ? Victory : Defeat);
    // A defeat tilts its stamp. A victory sets the rotation back to 0, since the same controls may
    // have shown a defeat before.
    for (const char* stamp : {INFO "ReportResultCanvs.ReportResultImg", INFO "ReportResultCanvs.ReportResultLab"})
        Get(stamp)->setRotation(hasWon ? 0 : 6);
    Visible({{INFO "ReportKindCanvas.ReportattackImg", !m_report.hasDefended},
             {INFO "ReportKindCanvas.ReportdefenceImg", m_report.hasDefended}});
    TextId(INFO "ReportKindCanvas.ReportKinkLab", m_report.hasDefended ? Defence : Attack);
    Text(INFO "BattleTimeCanvas.BattleTimeLab", AgeOf(m_report.age));
    _showPlot();
    // The player's side is the defender exactly when he was attacked; the other canvas gets the
    // opposite flag.
    _showSide("MyCanvas", m_report.hasDefended);
    Visible({{INFO "OtherCanvas", showsOther}, {INFO "NpcCanvas", !showsOther}});
    if (showsOther) return _showSide("OtherCanvas", !m_report.hasDefended);
    // The reasons begin at result 2: 2 gives the first text, 5 the fourth, and 9 is held at the
    // fourth as well. The subtraction is unsigned, so a value below 2 would wrap round to a huge
    // number and end there too.
    const size_t reason = m_report.result - 2u;
    TextId(INFO "NpcCanvas.TipsLab", WhyNot[std::min(reason, std::size(WhyNot) - 1)]);
}

void GVGBattleReportPopFrame::_showPlot() {
    const GVGLot* lot = GetGVGPlayer()->GetLot(m_report.lot);
    Text(INFO "PosCanvas.PosLab", "%sLv%d", lot ? lot->GetCityName() : "", m_report.level);
    // A plot can't fall below zero: with 300 left and a loss of 500 the bar shows 0, while the
    // label below still tells the full loss.
    const int most = lot ? lot->GetCity().CityHp : 0, left = std::max(m_report.hp - m_report.lost, 0);
    if (D_Control* ground = GetControl(INFO "PlotResourceCanvas.ProgressBkg")) ground->setOpacity(122);
    // An unknown plot has a maximum of 0. The bar gets at least 1 to have a range, but the text
    // shows the real number.
    Get<D_ProgressEx>(INFO "PlotResourceCanvas.ProgressHp")->SetMaximum(std::max(most, 1));
    Get<D_ProgressEx>(INFO "PlotResourceCanvas.ProgressHp")->SetContentValue(left);
    Text(INFO "PlotResourceCanvas.ResourceNumLab", "%d/%d", left, most);
    Text(INFO "PlotResourceCanvas.ResourceChangeLab", "-%d", m_report.lost);
}

void GVGBattleReportPopFrame::_showSide(const char* canvas, bool isDefender) {
    constexpr int Guard = 133121, Nobodys = 133068, OfNations = 133256, Other = 133069;
    const GVGReportSide& side = isDefender ? m_report.defender : m_report.attacker;
    auto* at = Get<D_Canvas>(std::string(INFO) + canvas);
    std::string name = PlainText(TextOf(side.name)), alliance = PlainText(TextOf(side.alliance));
    // A defender with a kind isn't a player. Kind 1 is called a guard, and so is any kind that
    // belongs to an alliance; without an alliance the owner's name depends on the kind of war.
    if (isDefender && side.kind) {
        name = GetTextInfo(side.kind == 1 || !alliance.empty() ? Guard : Other);
        if (alliance.empty()) alliance = GetTextInfo(Player_GVG::m_pThis->IsGVGThorns() ? OfNations : Nobodys);
    }
    at->Text("PlayerNameLab", name);
    at->Text("LaborNameLab", alliance);
    const int lost = TiredBy(m_report, isDefender);
    at->ForEach("HeroCanvs_%d", 0, 5, [&](D_Canvas& cell, int n) {
        const bool isThere = n < side.count;
        cell.setVisible(isThere);
        // Places beyond the count are hidden, and their heroes are not read.
        if (!isThere) return;
        const GVGBattleReportHero& hero = side.heroes[size_t(n)];
        ShowReportHero(cell, hero, lost, "Lv%d");
        // The loss is one number for the whole side, but nobody loses more than he had: a loss of
        // 20 shows as -12 for a hero with a strength of 12.
        cell.Text("ChangeLabel", "-%d", std::min<int>(lost, hero.strength));
    });
}
