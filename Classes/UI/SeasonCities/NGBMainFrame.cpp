/*
 * Shows the day's match of the player's alliance as two panels with the score, and leads to the
 * battlefield, reports, rankings and line-ups. Show asks for fresh season info and starts the
 * entrance; after that the base's events drive _refresh, which fills the panels and buttons, and
 * _showDays, which keeps the day markers current. Line-up buttons that depend on a phase check it
 * again when clicked, as it can end while the screen is open.
 */
#include "Classes/UI/SeasonCities/NGBMainFrame.h"

#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/SeasonCities/NGBBattlefieldFrame.h"
#include "Classes/UI/SeasonCities/NGBCityDefenseFrame.h"
#include "Classes/UI/SeasonCities/NGBRankMainFrame.h"
#include "Classes/UI/SeasonCities/NGBReportFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Match = "#CanvasMatch", *Wheel = "#CanvasWheel", *Champion = "#BestCanvas.BestInfo",
                     *Flag = "icon/Corps/%d.png";

static const MSG_RESP_NGB_SEASON_INFO& season() { return my<Player_NGB>()->GetNGBInfo(); }

static void openTeams(E_Best3SaveType teams) { Best3TeamFrame::m_pThis->ShowNGB(Best3Tab_Edit, nullptr, 0, teams); }

void NGBMainFrame::_initUI() {
    constexpr int NoLineUp = 190140, NoArrangement = 190141;
    Click("#CanvasBottom.BtnBattle", [] { NGBBattlefieldFrame::m_pThis->Show(); });
    Click("#CanvasBottom.BtnLog", [] { NGBReportFrame::m_pThis->Show(season().day); });
    Click("#CanvasBottom.BtnRank", [] { NGBRankMainFrame::m_pThis->Show(true); });
    Click("#CanvasBottom.BtnLayout.BtnAtt", [] { openTeams(Best3Save_SeasonAttack); });
    Click("#CanvasBottom.BtnLayout.BtnDefence", [] {
        if (!Refuse(season().phase != NGB_LineUp, NoLineUp)) openTeams(Best3Save_SeasonDefence);
    });
    Click("#CanvasBottom.BtnLayout.BtnArray", [] {
        if (!Refuse(season().phase != NGB_Arrangement, NoArrangement)) NGBCityDefenseFrame::m_pThis->Show(true);
    });
}

void NGBMainFrame::Show() {
    BaseFrame::Show();
    RequestNGBInfo();
    // _initData stops the fades and makes the controls opaque, so the entrance has to start after
    // it.
    _EntranceAnimation(true);
}

// Another screen may have covered this one, and stopped the controls half-way.
void NGBMainFrame::_initData() { _EntranceAnimation(false); }

void NGBMainFrame::_refresh() {
    constexpr int NoChampion = 190110;
    const MSG_RESP_NGB_SEASON_INFO& info = season();
    if (info.alliance < 1) return Close(false);  // the player has left the alliance
    NGBFrame::_refresh();
    Visible("#BestCanvas.BestInfo.ImgFlag", info.champion > 0);
    if (info.champion) {
        Visible("#BestCanvas.BestInfo");
        Image("#BestCanvas.BestInfo.ImgFlag", Flag, info.championBanner);
        Text("#BestCanvas.BestInfo.LabelName", std::string_view(PlainText(info.championName())));
    } else {
        TextId("#BestCanvas.BestInfo.LabelName", NoChampion);
    }
    // The label names the season before the current one: season 5 gives s4. Season 1 has none
    // before it, so max keeps it at s1.
    Text("#BestCanvas.BestInfo.LabelSeason", "s%d", std::max(int(info.season) - 1, 1));

    // In the fight phase an alliance can be without an opponent; then the wheel takes the place of
    // the two panels.
    const bool waits = info.opponent < 1 && info.phase == NGB_Fight;
    Visible({{Match, !waits}, {Wheel, waits}});
    Image("#CanvasWheel.ImgFlag", Flag, info.banners[NGB_Own]);
    Text("#CanvasWheel.LabelName", std::string_view(PlainText(info.name())));
    _fillSide(*Get<D_Canvas>("#CanvasMatch.CanvasLeft"), NGB_Own);
    _fillSide(*Get<D_Canvas>("#CanvasMatch.CanvasRight"), NGB_Other);

    Visible("#CanvasBottom.BtnLayout.BtnArray", info.IsLeader());
    Grey("#CanvasBottom.BtnLayout.BtnArray", info.phase != NGB_Arrangement);
    Grey("#CanvasBottom.BtnLayout.BtnDefence", info.phase != NGB_LineUp);
    Enable("#CanvasBottom.BtnLog", info.day > 0);
    Enable("#CanvasBottom.BtnBattle", info.opponent > 0 && info.CanAttack());
}

// Here a decided day shows its result in place of the time.
void NGBMainFrame::_showDays() {
    // The base has to run first: it puts the time on the current day's marker, and the lines below
    // replace that with the result picture. Markers of later days stay hidden as a whole. The base
    // does this each second, so the change is made again each time.
    NGBFrame::_showDays();
    if (season().phase != NGB_Decided) return;
    ForEach("#TopCenter.CanvasDay%d", 0, 3, [](D_Canvas& marker, int) {
        marker.Visible({{"ImgVD", true}, {"LabelTime", false}});
    });
}

// This and the buy button test HasTarget with opposite results, so on this screen the two are
// never offered together. The base asks for a missing opponent instead.
bool NGBMainFrame::_mayExchange() const { return !season().HasTarget(); }

void NGBMainFrame::_fillSide(D_Canvas& panel, int side) {
    const MSG_RESP_NGB_SEASON_INFO& info = season();
    // The own side is known even without an opponent; the other side then shows flag 1 and
    // question marks.
    const bool isOwn = side == NGB_Own, isKnown = isOwn || info.opponent > 0;
    const size_t at = size_t(side);
    panel.Image("ImgFlag", Flag, isKnown ? info.banners[at] : 1);
    panel.Visible("ImgWin", info.IsDecided());
    // HasWon speaks for the player's alliance, so the comparison flips it for the other panel:
    // after a lost day, false == true gives the left panel r_lost, and false == false gives the
    // right one r_win.
    panel.Image("ImgWin", info.HasWon(info.day) == isOwn ? "ui/res/pvp/r_win.png" : "ui/res/pvp/r_lost.png");
    panel.Text("LabelName", std::string_view(isKnown ? PlainText(isOwn ? info.name() : info.opponentName()) : "???"));
    for (const auto& [label, number] :
         std::initializer_list<std::pair<const char*, int>>{{"LabelAtt", info.score[at]},
                                                            {"LabelPeople", info.people[at]},
                                                            {"LabelCity", info.cities[at]},
                                                            {"LabelBuild", info.buildings[at]},
                                                            {"LabelCup", info.cups[at]}})
        panel.Text(label, std::string_view(isKnown ? std::to_string(number) : "???"));
}

// The controls appear from top to bottom, or are there at once.
void NGBMainFrame::_EntranceAnimation(bool plays) {
    using namespace engine::act;
    constexpr float Step = 0.1f, Length = 0.3f;
    // Old actions are stopped first, or an interrupted fade would go on changing the opacity. The
    // cascade setting lets a control's children fade with it. Controls that the layout lacks are
    // skipped.
    const auto fade = [plays](D_Control* control, int steps) {
        if (!control) return;
        control->stopAllActions();
        control->SetRecursiveCascadeOpacityEnabled(true);
        control->setOpacity(plays ? 0 : 255);
        // LabelCup gets 6 steps, so it starts after 0.6 seconds and is complete after 0.9.
        if (plays) control->runAction(sequence({delay(Step * float(steps)), fadeIn(Length)}));
    };
    constexpr int Rules = 5;  // lines between the results, each with a caption and a picture at both sides
    constexpr const char* Lines[] = {"LabelName", "LabelAtt", "LabelPeople", "LabelCity", "LabelBuild", "LabelCup"};
    // The empty part stands for the champion's panel itself.
    for (const char* part : {"", ".LabelName", ".LabelSeason", ".LabelTip"})
        fade(GetControl(std::string(Champion) + part), 4);
    auto* match = Get<D_Canvas>(Match);
    fade(match->GetControl("ImgVS"), 1);
    for (int n = 1; n <= Rules; ++n)
        for (const char* part : {"ImgLine%d", "LabelTip%d"}) fade(match->GetControl(FormatText(part, {n})), n);
    for (const char* side : {"CanvasLeft", "CanvasRight"}) {
        auto* panel = match->Get<D_Canvas>(side);
        for (const char* part : {"ImgFlag", "ImgWin"}) fade(panel->GetControl(part), 1);
        for (int line = 0; line < int(std::size(Lines)); ++line) fade(panel->GetControl(Lines[line]), line + 1);
        // These pictures are numbered from 0: n = 1 is Image_30, which appears together with
        // ImgLine1.
        for (int n = 1; n <= Rules; ++n) fade(panel->GetControl(FormatText("Image_3%d", {n - 1})), n);
    }
}
