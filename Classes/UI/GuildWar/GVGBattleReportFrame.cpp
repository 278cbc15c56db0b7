/*
 * Lists the battles of the player and of his alliance under two tabs. Opening a tab empties the
 * gathered parts, shows a loading page and asks the server. The answer comes in parts through
 * RequestTempReport or RequestGuildBattleReport, which receive reports in spite of their names;
 * the last part turns the order round and hands the whole list to its binder. The binder fills the
 * cells through _fillOwn and _fillAlliance, and from there the player reaches the place on the map
 * and, for his own battles, the details and the replay. m_tab decides which answers are still
 * welcome.
 */
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/Net/NetCenter/GVGReportHandler.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/UI/GuildWar/GVGBattleReportPopFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGReportParts.h"
#include "engine/Action.h"

#define MAIN "CanvasMain."
constexpr const char *Tabs = MAIN "TabCanvas", *Won = "ui/res/email/rp_win.png", *Lost = "ui/res/email/rp_lost.png";

// Some layouts have a sign on each tab.
static void showIcon(D_Control* control, bool isSelected) {
    auto* tab = dynamic_cast<D_Canvas*>(control);
    // A layout with ImgIconS is taken to have ImgIcon as well: the two change places when the tab
    // is chosen.
    if (tab && tab->GetControl("ImgIconS")) tab->Visible({{"ImgIconS", isSelected}, {"ImgIcon", !isSelected}});
}

void GVGBattleReportFrame::_initUI() {
    // The tags become 0 and 1 and so match Reports_Own and Reports_Alliance. _setTab takes the tag
    // as the tab and also sends it to the server, so the order of the tabs matters.
    ForEach(MAIN "TabCanvas.CanvasTab_%d", 1, 2, [](D_Canvas& tab, int n) { tab.setTag(n - 1); });
    _bindTabClick(
        Tabs, [this](D_Control* tab) { _setTab(tab->getTag()); }, false, showIcon);
    if (D_Control* close = GetControl(MAIN "ButtonClose")) close->OnClick([this](D_Control*) { Close(true); });
    m_own.Bind(this, MAIN "PersonalCanvas.PersonalListBox", &GVGBattleReportFrame::_fillOwn);
    m_alliance.Bind(this, MAIN "ConsortiaCanvas.ConsortiaListBox", &GVGBattleReportFrame::_fillAlliance);
}

void GVGBattleReportFrame::_initData() {
    const bool areAlliances = GVGMainFrame::m_pThis->TakeNewReports() == GVGMainFrame::NewOfAlliance;
    // Goes through a tab click, so that the mark on the tab and the request in _setTab come
    // together.
    _triggerTabClick(areAlliances ? MAIN "TabCanvas.CanvasTab_2" : MAIN "TabCanvas.CanvasTab_1");
}

void GVGBattleReportFrame::_setTab(int tab) {
    using namespace engine;
    constexpr float Patience = 3;
    constexpr int NoBattles = 133095;
    // Set before the request, because the answers are compared with it.
    m_tab = tab;
    // Parts of an unfinished answer would otherwise be mixed into the next list.
    m_ownParts.clear();
    m_allianceParts.clear();
    Visible({{MAIN "PersonalCanvas", false}, {MAIN "ConsortiaCanvas", false}, {MAIN "LoadingCanvas", true}});
    if (D_Control* empty = GetControl("#CanvasEmpty")) empty->setVisible(false);
    D_Control* loading = Get(MAIN "LoadingCanvas");
    // The timer of the tab before may still be running. If the player changed tabs after two
    // seconds, it would report an empty list one second later.
    loading->stopAllActions();
    loading->runAction(  // the server may say nothing about an empty list
        act::sequence({act::delay(Patience), act::call([this, loading] {
                           // _showLists hides the loading page once the reports are there, so a
                           // visible page means that no complete answer has come.
                           if (loading->isVisible()) TextId(MAIN "LoadingCanvas.LoadingLabel", NoBattles);
                       })}));
    RequestGVGBattleReport(tab);
}

// Ends the loading and shows the page of the current tab. An empty list still opens its page, with
// the sign for emptiness if the layout has one.
void GVGBattleReportFrame::_showLists(bool isEmpty) {
    Visible({{MAIN "PersonalCanvas", m_tab == Reports_Own},
             {MAIN "ConsortiaCanvas", m_tab == Reports_Alliance},
             {MAIN "LoadingCanvas", false}});
    if (D_Control* empty = GetControl("#CanvasEmpty")) empty->setVisible(isEmpty);
}

// The server sends the oldest reports first, but they stand last. The player may have opened another tab meanwhile.
void GVGBattleReportFrame::RequestTempReport(const MSG_RESP_GVG_REPORT& part) {
    if (!IsShow() || m_tab != Reports_Own) return;
    for (GVGBattleReport report : part.reports()) m_ownParts.push_back(report);
    // Until the last part comes, the loading page stays and nothing reaches the list.
    if (part.isLast != 1) return;
    // Turned round once over all parts and not part by part: the parts 1,2 and 3,4 become 4,3,2,1.
    std::ranges::reverse(m_ownParts);
    _showLists(m_ownParts.empty());
    // The exchange also leaves the vector empty for the next answer.
    m_own.BindItemDatas(std::exchange(m_ownParts, {}));
}

void GVGBattleReportFrame::RequestGuildBattleReport(const MSG_RESP_GVG_GUILDREPORT& part) {
    // Mirrors RequestTempReport for the other tab: late answers are dropped, and parts gather
    // until the last.
    if (!IsShow() || m_tab != Reports_Alliance) return;
    for (GVGGuildBattleReport report : part.reports()) m_allianceParts.push_back(report);
    if (part.isLast != 1) return;
    std::ranges::reverse(m_allianceParts);
    _showLists(m_allianceParts.empty());
    m_alliance.BindItemDatas(std::exchange(m_allianceParts, {}));
}

// ---- a battle

static std::string placeOf(i32 lot) {
    const WorldGrid::Cell at = GVGRegion::GetMapXY(lot);
    return FormatText("(%d,%d)", {at.x, at.y});
}

void GVGBattleReportFrame::_fillOwn(D_Canvas& cell, const GVGBattleReport& report) {
    constexpr int Attack = 1207, Defence = 44001, NoBattle = 133115;
    // Results above GVGResult_DefenderWon mean that no battle took place. hasDefended tells on
    // which side the player stood.
    const bool wasFought = report.result <= GVGResult_DefenderWon, defends = report.hasDefended;
    cell.TextId("ReportType.ReportTypeLabel", defends ? Defence : Attack);
    cell.Visible({{"ReportType.ReportTypeDefence", defends}, {"ReportType.ReportTypeAttack", !defends}});
    // HasWon is seen from the player's side, so the enemy gets the opposite picture.
    cell.Image("ShelfHeroCanvs.ImageResult", HasWon(report) ? Won : Lost);
    cell.Image("EnemyHeroCanvs.ImageResult", HasWon(report) ? Lost : Won);
    const auto show = [&](const char* canvas, bool isDefender) {
        const GVGReportSide& side = isDefender ? report.defender : report.attacker;
        // heroes[0] stands for the whole side, so there must be one, and a count beyond the array
        // is treated like no line-up at all.
        const bool isSeen = side.count && side.count <= side.heroes.size();
        auto* at = cell.Get<D_Canvas>(canvas);
        at->Visible({{"HeroNewCanvas", isSeen}, {"ProgressHp", isSeen}, {"LabelName", isSeen}});
        if (isSeen) ShowReportHero(*at, side.heroes[0], TiredBy(report, isDefender), GetTextInfo(Phrase::ShortLevel));
    };
    // The left side is the player's own after a battle. If he defended and nobody fought, the
    // condition is false and the attacker stands here instead.
    show("ShelfHeroCanvs", defends && wasFought);  // if nobody fought, the one who came
    show("EnemyHeroCanvs", !defends);
    // Without a battle there is nothing to play: a tip takes the place of the enemy and of the
    // play button.
    cell.Visible({{"EnemyHeroCanvs", wasFought}, {"FailTipLabel", !wasFought}, {"ButtonPlay", wasFought}});
    cell.TextId("FailTipLabel", NoBattle);
    cell.Text("TimeLabel", AgeOf(report.age));
    cell.Text("PosLabel", placeOf(report.lot));
    // The report is copied into the handlers, since they run long after this reference has gone.
    const auto showDetails = [this, report] {
        SetPopFrame(GVGBattleReportPopFrame::m_pThis);
        GVGBattleReportPopFrame::m_pThis->Show(report);
    };
    cell.Click("DetailsBtn", showDetails, Audio_None);
    cell.Click("ButtonPos", [this, lot = report.lot] { _goTo(lot); });
    cell.Click("ButtonPlay", [report] {
        // Noted before the request, so that the outcome is known by the time the battle arrives.
        GVGReport::Shown().isLost = !HasWon(report);
        RequestGVGBattleReportInfo(report.id);
    });
}

// Of two alliances the winner stands first; in a battle against guards the player's alliance does.
void GVGBattleReportFrame::_fillAlliance(D_Canvas& cell, const GVGGuildBattleReport& report) {
    constexpr int Nobodys = 133068, Guards = 133256, Others = 133069;
    // The report puts the winner first, the cell puts the player's alliance on the left. After a
    // defeat by A the report reads A, own: own goes left with the lost picture, A right with the
    // won one.
    const bool isAlliance = !report.opponent, ownIsSecond = isAlliance && report.isLost;
    const auto showSide = [&](const char* side, const std::string& name, u8 banner) {
        cell.Text(std::string(side) + "Label", name);
        cell.Image(std::string(side) + "Img", "icon/Corps/%d.png", int{banner});
    };
    const std::string first = PlainText(TextOf(report.first)), second = PlainText(TextOf(report.second));
    // An opponent of 1 means guards, whose name depends on the kind of war. Other values except 0
    // share one name, and 0 is an alliance with a name of its own.
    const int guards = report.opponent != 1 ? Others : Player_GVG::m_pThis->IsGVGThorns() ? Guards : Nobodys;
    showSide("Shelf", ownIsSecond ? second : first, ownIsSecond ? report.secondBanner : report.firstBanner);
    showSide("Enemy",
             !isAlliance   ? GetTextInfo(u32(guards))
             : ownIsSecond ? first
                           : second,
             !isAlliance   ? u8(1)
             : ownIsSecond ? report.firstBanner
                           : report.secondBanner);
    cell.Image("ImageResultSelf", report.isLost ? Lost : Won);
    cell.Image("ImageResultEnemy", report.isLost ? Won : Lost);
    const GVGLot* lot = GetGVGPlayer()->GetLot(report.lot);
    const std::string region = lot ? lot->GetContinentName() + lot->GetNationName() : "";  // one of them is empty
    // The hyphen appears only behind a region: "North" and "Oak" give "North-Oak", an empty region
    // gives "Oak". An unknown plot leaves the label empty.
    cell.Text("CanvasLabels.CityLabel", (region.empty() ? "" : region + "-") + (lot ? lot->GetCityName() : ""));
    cell.Text("TimeLabel", AgeOf(report.age));
    cell.Text("CanvasLabels.PosLabel", placeOf(report.lot));
    PlaceRow(cell.Get<D_Canvas>("CanvasLabels"), 5);
    cell.Click("ButtonPos", [this, id = report.lot] { _goTo(id); });
}

// Closes the reports even when there is no world scene to move.
void GVGBattleReportFrame::_goTo(i32 lot) {
    if (auto* scene = GetGVGPlayer()->GetWorldScene()) scene->LocationFloorId(lot, true);
    Close(true);
}
