/*
 * Shows the rankings of a war on tabs, with a separate view for the two sides of the War of
 * Nations. Each change of tab goes through _changeTag, which stores the tab, switches the canvases
 * and has the shared ranking board bound to that tab's list. The board draws rows through _fill
 * and reports the pages it receives, so that each tab reopens where it was left. The SecondPassed
 * event drives the countdowns, the camp view and the moment when the imperial ranking opens.
 */
#include "Classes/UI/GuildWar/GVGRankFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/GuildWar/GVGInfoPopFrame.h"
#include "Classes/UI/GuildWar/WarTabs.h"
#include "uitoolkit/D_ProgressEx.h"

#define SIDE "CanvasMain.CanvasRight."
#define CLOSED SIDE "ImperialCityCanvas.CloseImperialCity"
#define CAMPS "CanvasMain.CanvasCamp."
constexpr const char* Tabs = "#CanvasTabs";

static Player_GVG* war() { return Player_GVG::m_pThis; }

void GVGRankFrame::Show(E_GVGWorld world) {
    // The world has to be stored before the form opens, because _initData picks the visible tabs
    // and the first one from it.
    m_world = world;
    Show(true);
}

static E_GVGInfoPopKindType kindOf(int tab) {
    constexpr E_GVGInfoPopKindType Kinds[] = {GVGRanking_Union, GVGRanking_Imperial, GVGRanking_Players,
                                              GVGRanking_Camps};
    // Tabs are numbered from 11, so Rank_Union reads entry 0 and Rank_Camps (14) entry 3. The
    // array must keep the order of the enum, and a tab outside 11 to 14 would read beyond it.
    return Kinds[tab - 11];
}

static bool waits(int tab) { return war()->IsRewardNotReceived(size_t(kindOf(tab)), GVG_Alliances); }

void GVGRankFrame::_initUI() {
    ForEach("#CanvasTabs.CanvasTab_%d", 1, 4, [](D_Canvas& tab, int n) {
        // The tabs stand in another order than their numbers: the first on screen is Rank_Players,
        // 13. The tag carries the number to the click handler, which therefore doesn't depend on
        // the position.
        constexpr int InOrder[] = {Rank_Players, Rank_Union, Rank_Imperial, Rank_Camps};
        tab.setTag(InOrder[n - 1]);
    });
    _bindTabClick(Tabs, [this](D_Control* tab) { _changeTag(tab->getTag()); });
    m_board.OnPage([this](const MSG_RESP_RANKINFO& page) {
        // An empty page isn't remembered, so returning to the tab doesn't lead to a page without
        // entries.
        if (page.entryCount) m_pages[m_tab] = page.pageIndex;
    });
    Click("#ButtonReward", &GVGRankFrame::_reward);
    Click("#ButtonInfo", &GVGRankFrame::_onClickButtonInfo);
}

void GVGRankFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"#CanvasTabs.CanvasTab_1.Label", 133047},
                                                     {"#CanvasTabs.CanvasTab_2.Label", 36000},
                                                     {"#CanvasTabs.CanvasTab_3.Label", 133055},
                                                     {CLOSED ".Label", 133229},
                                                     {CLOSED ".TimeTip", 60314}};
    for (const auto& [label, text] : Texts) TextId(label, text);
}

void GVGRankFrame::_initData() {
    Visible(
        {{"#CanvasTabs.CanvasTab_3", m_world == GVG_Alliances}, {"#CanvasTabs.CanvasTab_4", m_world == GVG_Nations}});
    Listen(SecondPassed, [this](float) { _update(); });
    m_pages.clear();
    m_board.Forget();
    // The order must match the tabs on screen, because the position found here selects the tab to
    // open. The first tab with a waiting reward wins: if only Rank_Union has one, the result is 1;
    // if none has, it is 0. For GVG_Nations the end moves back by one, which leaves out
    // Rank_Imperial, whose tab is hidden.
    constexpr int Shown[] = {Rank_Players, Rank_Union, Rank_Imperial};
    const auto* last = std::end(Shown) - (m_world == GVG_Nations);
    const auto* waiting = std::find_if(Shown, last, waits);
    _triggerTabClick(Tabs, waiting == last ? 0 : size_t(waiting - Shown));
}

void GVGRankFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void GVGRankFrame::_changeTag(int tab) {
    constexpr struct {
        int tab;
        const char *canvas, *list, *own;
    } Pages[] = {{Rank_Players, SIDE "PersonalCanvas", SIDE "PersonalCanvas.PersonalList",
                  SIDE "SelfInfoCanvs.PersonalInfoCanvs"},
                 {Rank_Union, SIDE "LabourUnionCanvas", SIDE "LabourUnionCanvas.LabourUnionList",
                  SIDE "SelfInfoCanvs.LabourUnionInfoCanvs"},
                 {Rank_Imperial, SIDE "ImperialCityCanvas", SIDE "ImperialCityCanvas.ImperialCityList",
                  SIDE "SelfInfoCanvs.ImperialCityInfoCanvs"}};
    m_tab = tab;
    m_board.Clear();  // a late answer would say "nobody" over the two sides
    LightWarTabs(*Get<D_Canvas>(Tabs), tab);
    m_isClosed = tab == Rank_Imperial && GetGVGPlayer()->GetSurplusGateTime() > 0;
    Visible({{"CanvasMain.CanvasRight", tab != Rank_Camps},
             {"CanvasMain.CanvasCamp", tab == Rank_Camps},
             {CLOSED, m_isClosed},
             {SIDE "SelfInfoCanvs", true},
             {SIDE "PageCanvs", !m_isClosed},
             {SIDE "CanvsLoading", false},
             {"#CanvasEmpty", false}});
    // Rank_Camps is not in the table, so on that tab the three lists are hidden and the board
    // stays cleared.
    for (const auto& page : Pages) {
        Visible({{page.canvas, page.tab == tab}, {page.own, false}});
        if (page.tab == tab) _open(page.list, page.own);
    }
    RefreshReward();
    // Fills in the countdown or the camp view now instead of leaving old text until the next
    // event.
    _update();
}

void GVGRankFrame::_open(const char* list, const char* own) {
    m_board.Bind(this,
                 {.list = list,
                  .pages = SIDE "PageCanvs",
                  .own = own,
                  .loading = SIDE "CanvsLoading",
                  .empty = "#CanvasEmpty",
                  .ownNeedsEntries = true,
                  .ownIsListed = true,
                  .keepsOwn = true,
                  .rank = "TopLabel",
                  .name = "Name",
                  .ownRank = "RankLabel"},
                 &GVGRankFrame::_fill);
    m_board.Clear();
    // try_emplace keeps a remembered page and inserts OwnPage only on the first visit: a tab left
    // on page 3 opens on page 3 again.
    const int page = m_pages.try_emplace(m_tab, RankingBoard::OwnPage).first->second;
    // Nothing is requested while the cities are closed. When their time runs out, _update calls
    // _changeTag, which comes back here with m_isClosed false.
    if (!m_isClosed) m_board.OpenAt(page, m_tab, 0, u8(m_world));
}

// When the imperial cities open, their ranking appears by itself.
void GVGRankFrame::_update() {
    if (!IsShow()) return;
    const float left = GetGVGPlayer()->GetSurplusGateTime();
    // This can't loop: _changeTag sets m_isClosed again from the same time, which is no longer
    // above 0, so its own call of _update goes past this line.
    if (m_isClosed && left <= 0) return _changeTag(m_tab);
    // Rounding up keeps the display from reaching 0 too early: 0.4 seconds left is shown as 1.
    if (m_isClosed) Text(CLOSED ".Time", FormateTimeTrim(int(std::ceil(left)), 2));
    if (m_tab != Rank_Camps) return;
    _refreshCamp();
    Text(CAMPS "CanvasCD.CanvasTime.LabelCD",
         FormateTimeTrim(int(war()->GetSeason(GVG_Nations).protection[GVGSeason::Gates]), 2));
}

// Serves both the rows of the list and the player's own row. Rank 0 means unranked, which matters
// only for the own row: it then shows a text in place of the rank and the score.
void GVGRankFrame::_fill(D_Canvas& cell, const Ranked& place) {
    constexpr int Nowhere = 36235;
    const bool isPlayer = m_tab == Rank_Players, isRanked = place.rank > 0;
    if (!isPlayer) {
        cell.Get<D_AllianceFlagCanvas>("PowerCanvas.AllianceFlagCanvas")->SetFlag(place.banner);
        cell.Text("PowerCanvas.LabelNum", place.secondName);
    }
    cell.Text("StarCanvas.LabelNum", "%d", i32(place.secondValue));
    cell.Visible({{"StarCanvas.Img", m_world == GVG_Alliances}, {"StarCanvas.ImageThorns", m_world == GVG_Nations}});
    cell.Click("StarCanvas.Img", [this](D_Control* picture) { _IconClick(picture); });
    cell.Get("StarCanvas.Img")->SetTouchEnable(m_tab == Rank_Imperial);  // only those points need an explanation
    if (!cell.GetControl("NothingLabel")) return;                        // only the player's own row has it
    cell.Visible({{"NothingLabel", !isRanked}, {"RankLabel", isRanked}, {"StarCanvas", isRanked}});
    cell.TextId("NothingLabel", Nowhere);
    // Alliances keep their name and flag in PowerCanvas, players have an avatar and a name, so
    // each kind hides its own controls when unranked.
    if (!isPlayer) return cell.Visible("PowerCanvas", isRanked);
    cell.Visible({{"AvatarCanvas", isRanked}, {"Name", isRanked}});
}

// ---- the kingdom and the duchies

void GVGRankFrame::_refreshCamp() {
    enum { Kingdom = 1, ForGood = 2 };
    const GVGSeason& season = war()->GetSeason(GVG_Nations);
    // The last digit of the outcome tells the winner, and a value above 2 ends the contest for
    // good. So 1 shows a Kingdom win with the bars still in place, 11 shows the same win with the
    // final text, and 0 shows no result.
    const bool kingdomWins = season.outcome % 10 == Kingdom, isOver = season.outcome > ForGood,
               isOwn = season.nation == Kingdom;
    const GVGPlayer* world = GetGVGPlayer();
    std::array<u32, 2> both = season.points;
    if (world->CanMsgExcute())  // in the war's world the player gets news of each change
        both = {u32(world->GetResNum(GVGRes_Points)), u32(world->GetResNum(GVGRes_OtherPoints))};
    const auto& [first, second] = both;
    const auto show = [&](const char* side, int place, bool wins, u32 points, u16 alliances) {
        const std::string result = FormatText(CAMPS "ImageResult%s", {side}), number = std::to_string(place);
        // At outcome 0 the second side would count as the winner, so both the result picture and
        // the grey tint also depend on the outcome.
        Visible(result, season.outcome);
        Image(result, wins ? "ui/res/email/rp_win.png" : "ui/res/email/rp_lost.png");
        Grey(FormatText(CAMPS "Image%s", {side}), season.outcome && !wins);
        Text(CAMPS "CanvasNum" + number + ".Label", "%d", alliances);
        CentreRow(Get<D_Canvas>(CAMPS "CanvasNum" + number), 0);
        Text(CAMPS "CanvasProgress.Label" + number, "%d", points);
        auto* bar = Get<D_ProgressEx>(CAMPS "CanvasProgress.Progress" + number);
        // Each bar shows a side's share of the sum: 300 and 100 points give a maximum of 400 for
        // both. The lower limit of 1 keeps the maximum above zero when nobody has points.
        bar->SetMaximum(std::max(int(first + second), 1));
        bar->SetContentValue(int(points));
    };
    // Pictures are found by name and the other controls by number, and the two run in opposite
    // order: King uses place 2, Duchy place 1.
    show("King", 2, kingdomWins, first, season.camps[0]);
    show("Duchy", 1, !kingdomWins, second, season.camps[1]);
    // Exactly one of the three is visible: the final text once it's over, the countdown while gate
    // protection lasts, and the bars otherwise.
    const bool areClosed = !isOver && season.protection[GVGSeason::Gates];
    Visible({{CAMPS "CanvasCD", areClosed},
             {CAMPS "CanvasProgress", !isOver && !areClosed},
             {CAMPS "LabelResult", isOver}});
    // The text depends on the winner and on the player's side: if the Kingdom wins, its own
    // players get 133315 and the others 133312.
    if (isOver) TextId(CAMPS "LabelResult", isOwn ? (kingdomWins ? 133315 : 133314) : (kingdomWins ? 133312 : 133313));
}

// ---- rewards: claims those that wait, otherwise lists them

void GVGRankFrame::RefreshReward() {
    constexpr int Rewards = 101042, OfSides = 133307;
    if (!IsShow()) return;
    TextId("#ButtonReward.Label", waits(m_tab) ? Phrase::Claim : m_tab == Rank_Camps ? OfSides : Rewards);
    _refreshRedTip("#ButtonReward", waits(m_tab));
}

void GVGRankFrame::_reward() {
    // Uses the same test as the label in RefreshReward, so the button opens what it announces.
    GVGInfoPopFrame::m_pThis->Show(waits(m_tab) ? GVGInfo_Claim : GVGInfo_Rewards, kindOf(m_tab), m_world);
}

void GVGRankFrame::_onClickButtonInfo(D_Control*) {
    constexpr int OfNations = 133243;
    if (m_world == GVG_Nations) return AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, OfNations);
    GVGInfoPopFrame::m_pThis->Show(m_tab == Rank_Imperial ? GVGInfo_Help : GVGInfo_Points, kindOf(m_tab), m_world);
}
