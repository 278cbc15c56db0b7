/*
 * Drives the window of the event: the stage held by Player_HolyFire picks a page, and SetTab shows
 * that page and fills it. HolyFireChanged leads to _refresh, which may change the page or close
 * the window, while HolyFireTargetsChanged only refills the present page. A tick each second
 * rewrites the time left and closes the window when it runs out. During the climb there are two
 * pages, the difficulties and the map, and _page decides between them.
 */
#include "Classes/UI/HolyFire/HolyFireFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/HolyFire/HolyFireNewFormationForm.h"
#include "Classes/UI/HolyFire/HolyFireNewHelpFightFrame.h"
#include "Classes/UI/HolyFire/HolyFireRankFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ListBox.h"

#define DIFFICULTY "Tab_1."
#define MAP "Tab_1_1."

static Player_HolyFire* fire() { return Player_HolyFire::m_pThis; }
static const MSG_RESP_FLAME_INFO_NEW& info() { return fire()->GetInfo(); }

// The first four stages of the event are cast straight to tabs, so the tab numbers 1 to 4 must
// match the stage numbers. The map is no stage of its own, hence its separate number.
constexpr std::pair<E_HolyFireFrameTab, const char*> Pages[] = {{HolyFireTab_Difficulty, "Tab_1"},
                                                                {HolyFireTab_Map, "Tab_1_1"},
                                                                {HolyFireTab_Rest, "Tab_2"},
                                                                {HolyFireTab_Buildings, "Tab_3"},
                                                                {HolyFireTab_Alliances, "Tab_4"}};

void HolyFireFrame::_initUI() {
    constexpr int Fires = 14;  // the resource that a touch explains
    WriteTexts(*this, {{"Label", 60314},
                       {"Tab_1.BottomCanvas.RankBtn.Label", 1201},
                       {"Tab_1.BottomCanvas.HelpFightBtn.Label", 113005},
                       {"Tab_1.BottomCanvas.GoBtn.Label", 36148},
                       {"Tab_1.BottomCanvas.Tip", 36565},
                       {"Tab_1_1.Tip", 36565},
                       {"Tab_1_1.BottomCanvas.Label", 44212},
                       {"Tab_1_1.BottomCanvas.Tip", 36291},
                       {"Tab_1_1.BottomCanvas.GoBtn.Label", 60315},
                       {"Tab_2.Tip", 36276},
                       {"Tab_3.Tip", 36273},
                       {"Tab_3.BottomCanvas.GoBtn.Label", 36274},
                       {"Tab_3.BottomCanvas.FireLabel", 36272},
                       {"Tab_4.BottomCanvas.RankBtn.Label", 31755},
                       {"Tab_4.BottomCanvas.CapBtn.Label", 1512},
                       {"Tab_4.BottomCanvas.BuffBtn.Label", 117791}});
    Click("BackImg", &HolyFireFrame::_back);
    Click(DIFFICULTY "BottomCanvas.GoBtn", &HolyFireFrame::_go);
    Click(DIFFICULTY "BottomCanvas.RankBtn", [] { HolyFireRankFrame::m_pThis->Show(true); });
    Click(DIFFICULTY "BottomCanvas.HelpFightBtn", [] { HolyFireNewHelpFightFrame::m_pThis->Show(true); });
    int index = 0;
    // Each handler keeps its own copy of the index, counted in the order of the cells;
    // _refershTab_1 counts them the same way.
    for (D_Canvas* cell : CanvasesIn(Get<D_ListBox>(DIFFICULTY "List")->Append()))
        cell->OnClick([this, index = index++](D_Control*) { _chooseDifficulty(index); });
    Click(MAP "BottomCanvas.GoBtn", [] {
        // The attacks are checked at the click, as they may have been used up since the page was
        // filled.
        if (!Refuse(!info().attacks, Phrase::NoEntries)) HolyFireNewFormationForm::m_pThis->Show(0, true);
    });
    Get("Tab_3.BottomCanvas.Fire")->setTag(Fires);
    Click("Tab_3.BottomCanvas.Fire", &HolyFireFrame::_IconClick);
    // These two are patterns: the map clones the node and takes the line's size. They stay hidden,
    // so each clone has to be made visible.
    Visible({{MAP "CanvasSub.CanvasItemNode", false}, {MAP "CanvasSub.ImageLineNode", false}});
    // Sets m_levels, which the map page uses without a test.
    _makeMap();
}

void HolyFireFrame::_setText() {
    constexpr float Gap = 5;
    if (IsArial()) return;  // there the layout says where they stand
    // The order matters: the picture is placed after the label, then the number after the
    // picture's new position.
    PlaceAfter(Get("Tab_3.BottomCanvas.FireLabel"), Get("Tab_3.BottomCanvas.Fire"), Gap);
    PlaceAfter(Get("Tab_3.BottomCanvas.Fire"), Get("Tab_3.BottomCanvas.FireNumLabel"), Gap);
}

// ---- the window

bool HolyFireFrame::IsBarred() {
    constexpr int NotNow = 1736, Between = 44037, IsOver = 127030, TakesNoPart = 36281;
    const E_HolyFireStage stage = fire()->GetStage();
    // The chain stops at the first reason that holds, so the player gets one message, and the
    // stage comes before taking part.
    return Refuse(stage == HolyFire_Closed, NotNow) || Refuse(stage == HolyFire_Between, Between) ||
           Refuse(stage == HolyFire_Over, IsOver) || Refuse(!fire()->TakesPart(), TakesNoPart);
}

// A layout may have more difficulties than fit on the screen.
static void scrollTo(int difficulty, D_ListBox& list) {
    constexpr int Fitting = 4;
    const auto& cells = list.Data(0)->GetControls();
    const int hidden = int(cells.size()) - Fitting;
    // With 6 cells of width 100, 2 are hidden: index 3 or more moves the view by -200, and index 2
    // leaves it at 0. Four cells or fewer never move.
    const bool isAside = difficulty >= Fitting - 1 && hidden > 0;
    list.AdjustViewOffset({isAside ? -float(hidden * cells.front()->_width()) : 0, 0});
}

void HolyFireFrame::Show(bool animated) {
    // Asked for before the checks, so even a barred or repeated opening fetches fresh data.
    RequsetFlameInfoNew(Flame_Overview, 0, 0);
    RequestLocalTeam(ULD_HOLY_FIRE_FIRST_TEAM);
    if (IsBarred() || IsShow()) return;
    if (auto* hall = BattleEntraceFrame::m_pThis.Shown()) hall->Close(false);
    // Forgets the mark of the last opening; _refershTab_1 turns -1 into a real index.
    m_marked = -1;
    FormBase::Show(animated);
    SetTab(E_HolyFireFrameTab(fire()->GetStage()));
    // Must follow SetTab, which sets m_marked by filling the page. The window is tested again
    // because it may not have opened.
    if (IsShow() && m_tab == HolyFireTab_Difficulty) scrollTo(m_marked, *Get<D_ListBox>(DIFFICULTY "List"));
    _updateTime();
}

void HolyFireFrame::ShowAgain() {
    if (IsShow() || fire()->GetStage() >= HolyFire_Over || !fire()->TakesPart()) return;
    // Kept over the opening, which may change m_tab; _page needs the old tab to know that the
    // player left from the map.
    const E_HolyFireFrameTab left = m_tab;
    RequsetFlameInfoNew(Flame_Overview, 0, 0);
    FormBase::Show(false);
    m_tab = left;
    SetTab(_page());
    _updateTime();
}

void HolyFireFrame::ShowFrame() {
    if (IsShow()) return;
    FormBase::ShowFrame();
    RequsetFlameInfoNew(Flame_Overview, 0, 0);
    // Shows what is already known at once; the answer to the request refreshes the page later.
    _refresh();
}

void HolyFireFrame::_initData() {
    Listen(HolyFireChanged, &HolyFireFrame::_refresh);
    Listen(HolyFireTargetsChanged, &HolyFireFrame::_reflashUI);
    Listen(SecondPassed, &HolyFireFrame::_updateTime);
}

// After choosing a difficulty, the player sees the map.
E_HolyFireFrameTab HolyFireFrame::_page() const {
    const bool isClimbing = fire()->GetStage() == HolyFire_Climb;
    // The map needs a chosen difficulty, and either data of the kind that a choice brings or a
    // player who is on the map already. An overview thus doesn't pull a player who went back to
    // the list onto the map.
    if (isClimbing && info().HasDifficulty() && (info().kind == Flame_Difficulty || m_tab == HolyFireTab_Map))
        return HolyFireTab_Map;
    return E_HolyFireFrameTab(fire()->GetStage());
}

void HolyFireFrame::_refresh() {
    if (!IsShow()) return;
    if (fire()->GetStage() >= HolyFire_Over || !fire()->TakesPart()) return Close(false);
    SetTab(_page());
    _updateTime();
}

void HolyFireFrame::SetTab(E_HolyFireFrameTab tab) {
    constexpr int Fire = 36254, Defence = 36255, Plunder = 36256;
    if (!IsShow()) return;
    // Set before _reflashUI, which fills the page that m_tab names.
    m_tab = tab;
    for (const auto& [page, canvas] : Pages) Visible(canvas, page == tab);
    TextId("Title", tab == HolyFireTab_Buildings ? Defence : tab == HolyFireTab_Alliances ? Plunder : Fire);
    _reflashUI();
}

void HolyFireFrame::_reflashUI() {
    if (!IsShow()) return;
    if (m_tab == HolyFireTab_Difficulty) _refershTab_1();
    if (m_tab == HolyFireTab_Map) _refershTab_11();
    if (m_tab == HolyFireTab_Buildings) _refershTab_3();
    if (m_tab == HolyFireTab_Alliances) _refershTab_4();
}

void HolyFireFrame::_updateTime() {
    const float left = fire()->GetSecondsLeft();
    if (left <= 0) return Close(false);  // the stage is over, and its page is out of date
    Text("TimeLabel", FormatTimeLeft(u32(left)));
}

void HolyFireFrame::_back() {
    // From the map, back leads to the difficulties with the window still open; from other pages it
    // leads out to the activities.
    if (m_tab == HolyFireTab_Map) return SetTab(HolyFireTab_Difficulty);
    Close(false);
    BattleEntraceFrame::m_pThis->ShowActivity(Function_HolyFire);
}

// ---- difficulties: the player chooses one for the whole stage

void HolyFireFrame::_refershTab_1() {
    constexpr int Names[] = {36259, 129007, 129008, 36527, 129009, 36260};
    // The server's number is capped by the rows of the table.
    const int open = std::min(int(info().openDifficulties), int(StaticDB::GetHolyFire().difficulties.size()));
    const bool isChosen = info().HasDifficulty();
    // A chosen difficulty of 3 marks index 2. With just one open, index 0 is marked; otherwise the
    // player's own mark stays, and -1 becomes 0.
    m_marked = isChosen ? info().difficulty - 1 : open == 1 ? 0 : std::max(m_marked, 0);
    TextId(DIFFICULTY "BottomCanvas.TimesLabel", Phrase::AttacksLeft, int(info().attacks));
    int index = 0;
    for (D_Canvas* cell : CanvasesIn(Get<D_ListBox>(DIFFICULTY "List")->Data(0))) {
        // Once chosen, only that difficulty can be touched, and it leads to the map; before, those
        // below the open number can.
        const bool canChoose = isChosen ? index == m_marked : index < open;
        cell->Visible("ImgBkgChoose", index == m_marked);
        cell->SetTouchEnable(canChoose);
        cell->Grey("ImgBkg", !canChoose);
        // The list may have more cells than there are names; the rest get an empty one instead of
        // reading past the array.
        if (index < int(std::size(Names)))
            cell->TextId("LabelName", Names[index]);
        else
            cell->Text("LabelName", "");
        ++index;
    }
}

void HolyFireFrame::_chooseDifficulty(int index) {
    // Set before _go, which sends this mark as the difficulty.
    m_marked = index;
    _refershTab_1();
    _go();
}

void HolyFireFrame::_go() {
    if (info().HasDifficulty()) return SetTab(HolyFireTab_Map);
    const int difficulty = m_marked + 1;
    // With a single open difficulty there is nothing to weigh up, so the request goes out without
    // a question. Difficulties count from 1 here: mark 0 is sent as 1.
    if (info().openDifficulties == 1) return RequsetFlameInfoNew(Flame_Difficulty, difficulty, 0);
    AlertFrame::m_pThis->Show(Alert_HolyFire, {difficulty}, this);
}
