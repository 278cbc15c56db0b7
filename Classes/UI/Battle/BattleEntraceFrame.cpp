/*
 * Drives a hall of tabs and cards in which one entry at a time can be chosen and then entered. A
 * click on a tab drops the chosen entry and the countdowns, rebuilds the cards for that tab, and
 * filling the cards registers the countdowns anew. The server's answers go into m_states and
 * m_secondsLeft and refill the cards, which in turn refreshes the bar or panel below them.
 * m_selected and m_countDowns point straight at cells of the list, so they have to be cleared
 * before the list gets other cards. Outside the alliance tab a countdown that has run out makes
 * the hall ask the server again; in the alliance tab the chosen activity's own panel is updated
 * each second.
 */
#include "Classes/UI/Battle/BattleEntraceFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/UnsaidMessage.h"
#include "Classes/UI/GuildWar/WarPanel.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

// The other types follow the order of the tabs: _clickTab passes position + 1, so the fifth tab
// gives 5 as well. In an alliance-only hall the sole tab stands at position 0, and that sum would
// give 1; this is why the number is needed by itself.
constexpr int AllianceCards = 5;               // their type in the table of entrances
enum E_State : u8 { Open = 1, CountingDown };  // states of functions

// Many of the alliance's activities have a panel of their own below the cards.
#define PANEL "#ActivityBottom."
// A panel for one function leaves its second slot at 0, the number functionOf also gives when
// nothing is chosen. A search through these slots therefore has to make sure first that a card is
// chosen, as _refreshCanvasBottomUI does.
constexpr struct {
    const char* canvas;
    E_FUNCTION_TYPE functions[2];
} Panels[] = {{PANEL "BottomCanvas", {Function_AllianceBoss}},
              {PANEL "FlameCanvas", {Function_HolyFire}},
              {PANEL "BattleCanvas", {Function_AllianceBattle}},
              {PANEL "NGBBottomCanvas", {Function_SeasonCities}},
              {PANEL "GVGCanvas", {Function_GuildWar, Function_NationsWar}}};

static bool isWar(int function) { return function == Function_GuildWar || function == Function_NationsWar; }
// The function travels in the control's tag, which _fillEntry sets. 0 means that there is no
// entry.
static int functionOf(const D_Control* entry) { return entry ? entry->getTag() : 0; }

// Compares with the war that runs now, not with the one that ran when the list was filled. A card
// that passed this test in _showCards can fail it later, and Reflash uses that to notice the
// change of wars.
static bool isOfOtherWar(const T_EntraceInfo* card) {
    return card->Function[0] == (BattleEntraceFrame::_isShowThorns() ? Function_GuildWar : Function_NationsWar);
}

// Only the chosen card shows its state. For the war, all players see how many have signed up.
static void dim(D_Canvas& entry) {
    entry.Visible({{"ImgSelect", false}, {"BtnTip", false}, {"CanvasAlliance", false}});
    if (isWar(functionOf(&entry))) ShowWarSignUps(entry);
}

static void enter(int function) {
    // A function without an Entrance is ignored silently. isBarred does more than answer: it also
    // tells the player the reason, and wants() makes use of the same call to get that text.
    const Entrance::Rules* mode = Entrance::Get(function);
    if (!mode || (mode->isBarred && mode->isBarred())) return;
    Entrance::Enter(*mode);
}

// _initData sets it back to 0, so that a newly opened hall doesn't have to wait out the pause of
// the previous one.
static i64 s_warsAsked = 0;  // when

// Asks for the state of the alliance's activities. It takes both answers to know which of the two wars runs.
static void askForAlliance() {
    constexpr i64 Pause = 2;  // seconds
    RequestConsortiaBossInfo();
    if (!Player_ConsortiaBattle::m_pThis->IsConsortiaBattleInit())
        Player_ConsortiaBattle::m_pThis->MyRequestConsortiaBattleTime();
    if (ConsortiaTerritoryMgr* war = ConsortiaTerritoryMgr::m_pThis; war->IsNeedReqTerritory())
        war->MyRequestTerritoryTime();
    RequestGVGQueryScene(BattleEntraceFrame::_isShowThorns());
    // The pause holds back just the season requests below; the ones above have conditions of their
    // own or none. Asked at second 100, a call at 102 stops here because 102 - 100 <= 2, and a
    // call at 103 asks again.
    if (ServerNow() - s_warsAsked <= Pause) return;
    s_warsAsked = ServerNow();
    for (E_GVGWorld world : {GVG_Alliances, GVG_Nations}) Player_GVG::m_pThis->MyRequestSeasonInfo(0, {}, world);
}

void BattleEntraceFrame::_initUI() {
    Visible({{"#ActivityBottom", false}, {"#CanvasBottom", false}});
    // Reads m_selected at the time of the click, so one handler serves the common button and the
    // buttons of all panels, whatever card is chosen by then.
    const auto enterChosen = [this] { enter(functionOf(m_selected)); };
    Click("#CanvasBottom.BtnEnter", enterChosen);
    for (const auto& panel : Panels) Click(std::string(panel.canvas) + ".BtnEnter", enterChosen);
    Click(PANEL "FlameCanvas.BtnRank", [] { Entrance::Get(Function_HolyFire)->ranking(); });
    // Needs no check for a missing ranking, because _refreshCanvasBottomUI shows this button just
    // for functions that hasRanking accepts. Whoever shows it elsewhere has to keep to that.
    Click("#CanvasBottom.BtnRank", [this] { Entrance::Get(functionOf(m_selected))->ranking(); });

    BindWarPanel(*this);

    m_tabs.Bind(this, "#ListBoxTabs", &BattleEntraceFrame::_fillTab);
    m_tabs.OnClick(this, &BattleEntraceFrame::_clickTab);
    m_tabs.OnHighlight(this, &BattleEntraceFrame::_highlightTab, &BattleEntraceFrame::_dimTab);
    m_cards.Bind(this, "#ListActivity", &BattleEntraceFrame::_fillCard);
}

// Only the alliance's modes can be entered from the Domain.
void BattleEntraceFrame::Show(BattleEntraceTab tab, bool allianceOnly) {
    // Both fields have to be set before the hall is shown, since _initData chooses the tabs and
    // the first position by them.
    m_tab = tab;
    m_allianceOnly = allianceOnly || GameLogic::m_pThis->GetState() == State_AllianceDomain;
    Show(true);
}

// In the Domain the false passed here is overruled by Show. If the opened tab has no such card,
// the hall stays open with nothing chosen.
void BattleEntraceFrame::ShowActivity(int function, BattleEntraceTab tab) {
    Show(tab, false);
    if (D_Control* card = TouchActivity(function)) _select(static_cast<D_Canvas*>(card));
}

void BattleEntraceFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void BattleEntraceFrame::_initData() {
    m_countDowns.clear();
    // Comes before the lists are bound again, because it still dims the old entry through its
    // pointer.
    _select(nullptr);
    s_warsAsked = 0;
    std::vector<int> tabs;
    if (!m_allianceOnly) tabs = {EntraceTab_Battles, EntraceTab_Duels, EntraceTab_Together, EntraceTab_Seasons};
    if (_hasAllianceTab()) tabs.push_back(EntraceTab_Alliance);
    const auto found = std::ranges::find(tabs, m_tab);
    // A tab that isn't offered gives way to the first one: without an alliance, a request for the
    // alliance tab opens Battles at position 0. Asked for Seasons, the search gives position 3,
    // and _clickTab then shows the cards of type 4.
    if (found == tabs.end() && !m_allianceOnly) m_tab = EntraceTab_Battles;
    const int position = found == tabs.end() ? 0 : int(found - tabs.begin());
    // In an alliance-only hall _clickTab returns before it asks or fills anything, so both are
    // done here.
    if (m_allianceOnly) {
        askForAlliance();
        _showCards(AllianceCards);
    }
    m_tabs.BindAndSelect(tabs, position);
    // Lets the list do its work for the frame at once. Callers such as ShowActivity look for a
    // card straight after the hall is shown and need its cell by then.
    m_tabs.GetListBox()->CallOnFrame();

    if (!GetFuncState(Function_HeroPoker)) RequestFunctionState();  // otherwise only cards with a countdown ask for it
    Listen(SecondPassed, &BattleEntraceFrame::_updateTime);
    Listen(BattlePowerChanged, &BattleEntraceFrame::_refreshCards);
    Listen(DayBegun, &BattleEntraceFrame::_refreshCards);
    Listen(RealmChanged, &BattleEntraceFrame::_refreshCards);
    Listen(NGBChanged, [this] { Reflash(Function_SeasonCities); });
}

bool BattleEntraceFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (!rises) return false;
    // Some fights that are entered from the Domain end in the player's own city.
    if (m_allianceOnly && GameLogic::m_pThis->GetState() == State_HomeCity) {
        // Has to change before the hall is filled anew, or the other tabs would stay away. In the
        // other branch the chosen card is kept.
        m_allianceOnly = false;
        _fillAnew();
    } else {
        _refreshCards();
    }
    RequestFunctionState();  // a mode may have closed meanwhile
    return true;
}

// ---- tabs

bool BattleEntraceFrame::_hasAllianceTab() const {
    const Building* hall = GetMainPlayer()->GetBuildingByBaseId(Base_City);
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    // A record of the alliance can exist without a membership; consortiaId is -1 then. A missing
    // hall and a hall of level 1 both hide the tab.
    return alliance && alliance->consortiaId != -1 && hall && hall->level >= 2;
}

void BattleEntraceFrame::_fillTab(D_Canvas& cell, int tab) {
    // The tab's value is itself the id of its text. Both labels get it because showTab swaps one
    // for the other, along with their backgrounds.
    cell.TextId("Label1", tab);
    cell.TextId("Label2", tab);
    _dimTab(cell, tab);
}

static void showTab(D_Canvas& cell, bool selected) {
    cell.Visible(
        {{"Label1", selected}, {"ImageSelected", selected}, {"Label2", !selected}, {"ImageNormal", !selected}});
}

void BattleEntraceFrame::_highlightTab(D_Canvas& cell, int) { showTab(cell, true); }
void BattleEntraceFrame::_dimTab(D_Canvas& cell, int) { showTab(cell, false); }

bool BattleEntraceFrame::_clickTab(D_Canvas&, int tab, int position) {
    PlayClickSound();  // the first tab is clicked for the player
    if (m_allianceOnly) return true;
    Awaited::Forget(m_tabs.GetCellByIndex(m_tabs.GetHighlighted()));  // the player may go back before it is answered
    // Clears everything that points at the old cells before _showCards replaces them. m_tab is
    // also set before that call, because _stateManage decides by it whether cards can be locked.
    _select(nullptr);
    m_countDowns.clear();
    m_secondsLeft.clear();
    m_tab = tab;
    if (tab == EntraceTab_Alliance) askForAlliance();
    _showCards(position + 1);
    // Entries that have no count yet get 0, while try_emplace leaves a known wait alone. The call
    // with 0 seconds then finds a count of exactly 0 and sends one request, without waiting for
    // the next second.
    for (const auto& [function, entry] : m_countDowns) m_secondsLeft.try_emplace(function, 0);  // asks what is open now
    _updateTime(0);
    return true;
}

void BattleEntraceFrame::_showCards(int type) {
    std::vector<const T_EntraceInfo*> cards;
    if (const T_BattleEntraceInfo* entrances = StaticDB::BattleEntraceTypeInfoByType(type))
        for (const T_EntraceInfo& card : entrances->cards) cards.push_back(&card);
    // The table lists the cards of both wars, and one of them has to go. The sort puts high values
    // of Order first and keeps the table's order among equals: 3, 5, 3 becomes 5, 3, 3 with the
    // first 3 still ahead. The list holds pointers into the static table and owns nothing.
    std::erase_if(cards, isOfOtherWar);
    std::ranges::stable_sort(cards, std::greater(), &T_EntraceInfo::Order);
    m_cards.BindItemDatas(cards);
    m_cards.GetListBox()->CallOnFrame();
}

// If both wars are over, the one that begins sooner is shown.
bool BattleEntraceFrame::_isShowThorns() {
    enum { Alliances, Nations };
    enum { IsOver = 2, Unknown = 3 };
    Player_GVG* war = Player_GVG::m_pThis;
    const int alliances = war->GetStatus(Alliances), nations = war->GetStatus(Nations);
    // The times are compared as waits: with 500 for the Alliances and 300 for the Nations the
    // result is true, and equal times give the Alliances.
    if (alliances == IsOver && nations == IsOver) return war->GetTime(Alliances) > war->GetTime(Nations);
    // From here on at most one war is over. As long as the state of the War of Nations is unknown,
    // both remaining lines give false, so the War of Alliances is what the hall shows by default.
    if (war->IsGVGThorns()) return nations != IsOver && nations != Unknown;
    return alliances == IsOver && nations != Unknown;
}

// ---- cards

void BattleEntraceFrame::_fillCard(D_Canvas& cell, const T_EntraceInfo* card) {
    // A second function of 0 or less means a card with a single entry. TouchActivity makes the
    // same distinction to find the entry's control, so the two tests have to stay alike.
    const bool isPair = card->Function[1] > 0;
    cell.Visible({{"CanvsOne", !isPair}, {"CanvsTow", isPair}});
    if (!isPair) return _fillEntry(*cell.Get<D_Canvas>("CanvsOne"), *card, 0);
    _fillEntry(*cell.Get<D_Canvas>("CanvsTow.CanvasActivity1"), *card, 0);
    _fillEntry(*cell.Get<D_Canvas>("CanvsTow.CanvasActivity2"), *card, 1);
}

static bool hasHelp(int function) { return Entrance::Get(function) && Entrance::Get(function)->help; }

void BattleEntraceFrame::_fillEntry(D_Canvas& entry, const T_EntraceInfo& card, int slot) {
    constexpr int NumberedSeason = 190143;
    const int function = card.Function[slot];
    const bool isSelected = function == functionOf(m_selected);
    // Has to be set before dim is called, which reads the function from the tag to find out
    // whether it deals with a war.
    entry.setTag(function);
    entry.OnClick([this](D_Control* control) { _onClickEntry(static_cast<D_Canvas&>(*control)); });
    if (isSelected)
        entry.Visible({{"ImgSelect", true}, {"BtnTip", hasHelp(function)}});
    else
        dim(entry);
    entry.Image("ImgActivity", "ui/res/BattleEntrace/" + card.ImageIcon[slot]);
    entry.TextId("LabelName", card.CommentID[slot]);
    // Replaces the name set just above by one with the season's number in it.
    if (function == Function_SeasonCities)
        entry.TextId("LabelName", NumberedSeason, int(my<Player_NGB>()->GetNGBInfo().season));
    // Calls help unchecked, since BtnTip is shown only where hasHelp has found one.
    entry.Click("BtnTip", [function] { Entrance::Get(function)->help(); });
    // Stays last: it can refresh the bar below, which copies the name and the grey state from the
    // chosen entry.
    _stateManage(entry, card, slot);
}

// Locked cards are grey, and tell what battle power they need or when they open.
void BattleEntraceFrame::_stateManage(D_Canvas& entry, const T_EntraceInfo& card, int slot) {
    // Cells are filled again and again, so the marks of the former state are taken off first.
    entry.SetGray(false);
    entry.Visible({{"CanvasTime", false}, {"CanvasCschedule", false}, {"CanvasPower", false}});
    if (m_tab == EntraceTab_Alliance) return;
    const int function = card.Function[slot];
    const Entrance::Rules* mode = Entrance::Get(function);
    // The first reason that applies wins: a missing building, too little battle power, the mode's
    // own rule, then the countdown, then the progress. With 5000 needed and 4200 at hand the card
    // turns grey and shows 5000, and its countdown isn't registered at all.
    if (card.BuildID[slot] > 0 && !GetMainPlayer()->GetBuildingByBaseId(u16(card.BuildID[slot]))) {
        entry.SetGray(true);
    } else if (int(GetMainPlayer()->GetBattlePower()) < card.Ability[slot]) {
        entry.SetGray(true);
        entry.Visible("CanvasPower");
        entry.Text("CanvasPower.Label", "%d", card.Ability[slot]);
        CentreRow(entry.Get<D_Canvas>("CanvasPower"), 0);
    } else if (mode && mode->isGrey && mode->isGrey()) {
        entry.SetGray(true);
    } else if (card.Time[slot]) {
        _showCountDown(entry, function);
    } else if (card.Room[0]) {
        entry.Visible("CanvasCschedule");
        entry.Text("CanvasCschedule.Label", mode && mode->progress ? mode->progress() : "");
    }
    // The chosen card may have been locked or opened by this very refill, and the enter button has
    // to follow it.
    _refreshCanvasBottomUI();
}

// Seconds until the championship begins, or continues after a pause.
static float championshipWait() {
    const Player_HeroChampionship* state = Player_HeroChampionship::m_pThis;
    if (state->IsHeroChampionshipOpen()) return state->GetSeasonTime();
    return state->GetStatus() == Championship_Waiting ? state->GetStatusTime() : 0;
}

// While its countdown runs, a mode isn't open yet. Without news from the server a mode counts as open, but for the
// championship. At 0 the hall asks the server, because countdowns rest while the hall is closed.
void BattleEntraceFrame::_showCountDown(D_Canvas& entry, int function) {
    m_countDowns[function] = &entry;
    const bool isClosed = function == Function_Championship && !IsFunctionOpen(function);
    // A positive wait replaces the count that is there. A wait of 0 changes nothing, so that it
    // can't wipe out a number the server has sent.
    if (const float wait = isClosed ? championshipWait() : 0; wait > 0) m_secondsLeft[function] = wait;
    const bool runs =
        function == Function_SeasonTournament && Entrance::Get(function)->main.runs();  // the countdown of its phases
    const MsgFunctionState* state = GetFuncState(u8(function));
    // try_emplace keeps a count that already runs; a plain assignment would set it back to 0 with
    // each refill of the card.
    if (!state || state->open == CountingDown) m_secondsLeft.try_emplace(function, 0);
    const u32 seconds = _secondsLeft(function);
    // With 90 seconds left a card is grey, unless it is the tournament in a running phase: there
    // the 90 seconds belong to the phase, and the card keeps its colours.
    entry.SetGray(isClosed || (seconds > 0 && !runs));
    entry.Visible("CanvasTime", seconds > 0);
    _updateTimeUI();
}

void BattleEntraceFrame::_refreshCards() {
    // Answers and events can arrive while the hall is closed.
    if (!IsShow()) return;
    for (int i = 0; i < m_cards.Count(); ++i) m_cards.UpdateItemCell(m_cards.GetCellByIndex(i));
}

void BattleEntraceFrame::Reflash(int function) {
    // Has to be read before _select(nullptr), after which it would be 0.
    const int chosen = functionOf(m_selected);
    if (IsShow() && std::ranges::any_of(m_cards.GetItems(), isOfOtherWar)) {  // the other war has begun
        _select(nullptr);
        _showCards(AllianceCards);
        // The sum of both wars less the chosen one gives the other war, so a player who had chosen
        // the war's card gets its successor chosen. Other cards are looked up under their own
        // number, and with nothing chosen before, nothing is chosen now.
        D_Control* card =
            chosen ? TouchActivity(isWar(chosen) ? Function_GuildWar + Function_NationsWar - chosen : chosen) : nullptr;
        return _select(static_cast<D_Canvas*>(card));
    }
    if (function == chosen || isWar(function)) _refreshCards();
    // Needed for the alliance tab, where _stateManage returns before it reaches the bar.
    if (function == chosen) _refreshCanvasBottomUI();
}

// Expects a real function. A card with a single entry may hold 0 in its second slot, so a search
// for 0 could hit such a card; Reflash leaves the call out in that case.
D_Control* BattleEntraceFrame::TouchActivity(int function) {
    const auto& cards = m_cards.GetItems();
    const auto card = std::ranges::find_if(
        cards, [=](const T_EntraceInfo* card) { return std::ranges::count(card->Function, function) > 0; });
    if (!IsShow() || card == cards.end()) return nullptr;
    const int index = int(card - cards.begin());
    D_Canvas* cell = m_cards.GetCellByIndex(index);
    if (!cell) return nullptr;
    m_cards.GetListBox()->AdjustViewAtIndex(cell->GetCanvas()->getTag());
    if ((*card)->Function[1] <= 0) return cell->GetControl("CanvsOne");
    return cell->GetControl((*card)->Function[0] == function ? "CanvsTow.CanvasActivity1" : "CanvsTow.CanvasActivity2");
}

// ---- choosing

D_Control* BattleEntraceFrame::GetEnterButton() {
    constexpr const char* SignUp = "#ActivityBottom.GVGCanvas.opeCanvas.Perp";  // leads to the war until it begins
    // The first visible button is returned, so the sign-up button takes precedence over the enter
    // button of the same panel.
    std::vector<std::string> buttons{"#CanvasBottom.BtnEnter", SignUp};
    for (const auto& panel : Panels) buttons.push_back(std::string(panel.canvas) + ".BtnEnter");
    for (const std::string& path : buttons)
        if (D_Control* button = GetControl(path); button && button->IsVisibleEx()) return button;
    return nullptr;
}

void BattleEntraceFrame::_onClickEntry(D_Canvas& entry) {
    if (&entry == m_selected) return enter(functionOf(m_selected));
    _select(&entry);
}

// The reason why a card is grey, as its button would tell it.
static std::string wants(D_Canvas& entry) {
    const Entrance::Rules* mode = Entrance::Get(functionOf(&entry));
    // Asks the picture and not the whole entry, because _refreshCanvasBottomUI takes the grey off
    // some other parts of a chosen card. An open card, or a mode without isBarred, has no reason
    // to tell.
    if (!entry.Get("ImgActivity")->IsGray() || !mode || !mode->isBarred) return "";
    return UnsaidMessage([mode] { mode->isBarred(); });
}

void BattleEntraceFrame::_select(D_Canvas* entry) {
    // The old entry is dimmed before the new one is lit; in the reverse order, choosing the same
    // entry again would leave it dark. The reason is worked out before the refresh below, which
    // displays it.
    if (m_selected) dim(*m_selected);
    m_selected = entry;
    m_wants = entry && m_tab != EntraceTab_Alliance ? wants(*entry) : "";
    if (entry) entry->Visible({{"ImgSelect", true}, {"BtnTip", hasHelp(functionOf(entry))}});
    _refreshCanvasBottomUI();
}

static bool lacksAttempts() {
    // Expects the player to be in an alliance, as the record is read without a check.
    return GetMainPlayer()->GetConsortiaMySelf()->boss.attempts < StaticDB::GetConsortiaBossSettings().Num;
}

// Shows how many attacks on the Alliance Boss are left, and when the next one comes.
void BattleEntraceFrame::_refreshBossUI() {
    const float left = ConsortiaBossFrame::m_pThis->GetAddTime();
    Text("#ActivityBottom.BottomCanvas.BtnEnter.LabelCount", "(%d/%d)",
         GetMainPlayer()->GetConsortiaMySelf()->boss.attempts, StaticDB::GetConsortiaBossSettings().Num);
    Visible("#ActivityBottom.BottomCanvas.CanvasTime", lacksAttempts());
    Text("#ActivityBottom.BottomCanvas.CanvasTime.Time", left > 0 ? FormateTime(u32(left), Time_Seconds, true) : "");
    // Comes after the text is set, because the row's width depends on it.
    CentreRow(Get<D_Canvas>("#ActivityBottom.BottomCanvas.CanvasTime"), 0);
}

// Only this function asks the server; the answer refreshes the hall.
void BattleEntraceFrame::_updateBossTime() {
    ConsortiaBossFrame* boss = ConsortiaBossFrame::m_pThis;
    _refreshBossUI();
    // With all attempts at hand, or while the time to the next one still runs, there is nothing to
    // ask.
    if (!lacksAttempts() || boss->GetAddTime() > 0) return;
    boss->SetAddTime(0);
    RequestConsortiaBossInfo();
}

// Asks if the server hasn't answered yet. Moving dots show that the next phase is awaited.
void BattleEntraceFrame::_updateBattleTime() {
    constexpr int BeginsIn = 101008;
    Player_ConsortiaBattle* battle = Player_ConsortiaBattle::m_pThis;
    if (!battle->IsConsortiaBattleInit()) battle->MyRequestConsortiaBattleTime();
    const float left = battle->GetCountdown();
    _showActivityTime(battle->IsConsortiaBattleStart() ? Phrase::EndsIn : BeginsIn, left);
    // Writes over the label that _showActivityTime has just filled, so it has to follow that call.
    if (left <= 0) m_selected->Text("CanvasAlliance.Label1", battle->GetWaitingDots());
}

void BattleEntraceFrame::_updateFlameTime() {
    constexpr int EndsIn = 44034, BeginsIn = 101008, IsOut = 44037;
    const Player_HolyFire* fire = Player_HolyFire::m_pThis;
    const E_HolyFireStage stage = fire->GetStage();
    // Enter and ranking take turns: the ranking is offered between two rounds, when there is
    // nothing to enter.
    Visible({{PANEL "FlameCanvas.BtnEnter", stage != HolyFire_Between},
             {PANEL "FlameCanvas.BtnRank", stage == HolyFire_Between}});
    _showActivityTime(stage == HolyFire_Over      ? Phrase::OpensTomorrow
                      : stage == HolyFire_Between ? BeginsIn
                      : stage == HolyFire_Closed  ? IsOut
                                                  : EndsIn,
                      fire->GetSecondsLeft());
}

void BattleEntraceFrame::_updateSeasonTime() {
    constexpr int Texts[] = {101008, 190120, 190121, 36247, 190122};  // by phase
    const MSG_RESP_NGB_SEASON_INFO& info = my<Player_NGB>()->GetNGBInfo();
    // Phase 0 can be looked at but not entered. A phase beyond the table leaves the card's text as
    // it was, and from NGB_Fight on the text stands without a time.
    Grey(PANEL "NGBBottomCanvas.BtnEnter", !info.phase);
    if (info.phase < std::size(Texts))
        _showActivityTime(Texts[info.phase], info.phase < NGB_Fight ? float(info.secondsLeft) : 0);
}

// Shows on the chosen card what the activity waits for.
void BattleEntraceFrame::_showActivityTime(int text, float left) {
    // Needs a chosen card. dim hides CanvasAlliance, so it has to be made visible here for each
    // newly chosen one.
    m_selected->Visible({{"CanvasAlliance", true},
                         {"CanvasAlliance.Label1", true},
                         {"CanvasAlliance.Label2", true},
                         {"CanvasAlliance.LabelCount", false}});
    m_selected->TextId("CanvasAlliance.Label1", text);
    m_selected->Text("CanvasAlliance.Label2", left > 0 ? FormatTimeLeft(u32(left)) : "");
}

// Runs once a second, and when another card is chosen.
void BattleEntraceFrame::_updataConstroiaTime() {
    // Without a chosen card functionOf gives 0, none of these branches applies, and the timer may
    // call this at any time.
    if (functionOf(m_selected) == Function_AllianceBoss) _updateBossTime();
    if (functionOf(m_selected) == Function_AllianceBattle) _updateBattleTime();
    if (isWar(functionOf(m_selected))) ShowWarPanel(*this, *m_selected);
    if (functionOf(m_selected) == Function_HolyFire) _updateFlameTime();
    if (functionOf(m_selected) == Function_Forts) {
        constexpr int BeginsIn = 101008;
        ConsortiaTerritoryMgr* war = ConsortiaTerritoryMgr::m_pThis;
        if (!war->GetTime()) war->MyRequestTerritoryTime();
        _showActivityTime(war->GetPhase() == Territory_Running ? Phrase::EndsIn : BeginsIn, float(war->GetTime()));
    }
    if (functionOf(m_selected) == Function_SeasonCities) _updateSeasonTime();
}

static bool hasRanking(int function, bool isOpen) {
    const Entrance::Rules* mode = Entrance::Get(function);
    return mode && mode->ranking && (isOpen || function == Function_CampBoss);  // its ranking outlasts the season
}

void BattleEntraceFrame::_refreshCanvasBottomUI() {
    // There are no controls to change until the layout is loaded.
    if (!GetRoot()) return;
    const bool isAlliance = m_selected && m_tab == EntraceTab_Alliance;
    bool hasPanel = false;
    for (const auto& [canvas, functions] : Panels) {
        const bool isIts = isAlliance && std::ranges::count(functions, functionOf(m_selected));
        Visible(canvas, isIts);
        hasPanel |= isIts;
    }
    // Either the activity's own panel or the common bar is shown, and neither if nothing is
    // chosen.
    Visible({{"#ActivityBottom", hasPanel}, {"#CanvasBottom", m_selected && !hasPanel}});
    // The boss gets the version that merely draws. _updateBossTime could send a request, whose
    // answer refreshes the hall and would lead back here to the next request.
    if (isAlliance) functionOf(m_selected) == Function_AllianceBoss ? _refreshBossUI() : _updataConstroiaTime();
    if (!m_selected) return;
    // A locked entry is grey as a whole; its frame and its help button get their colours back,
    // while ImgActivity stays grey and serves as the mark of a locked card.
    for (const char* path : {"ImgSelect", "BtnTip"}) m_selected->Grey(path, false);
    const bool isOpen = !m_selected->Get("ImgActivity")->IsGray();
    const int function = functionOf(m_selected);
    Grey("#CanvasBottom.BtnEnter", !isOpen);
    if (isOpen) m_wants.clear();  // the mode may have opened since the card was chosen
    Visible("#CanvasBottom.BtnRank", hasRanking(function, isOpen));
    // The label is optional in the layout, as is the name below.
    if (GetControl("#CanvasBottom.LabelWants"))  // in the place of a countdown
        Text("#CanvasBottom.LabelWants", m_selected->Get("CanvasTime")->isVisible() ? "" : m_wants);
    if (GetControl("#CanvasBottom.LabelName"))
        Text("#CanvasBottom.LabelName", m_selected->Get<D_Label>("LabelName")->GetText());
    _updateTimeUI();
}

// ---- time

const MsgFunctionState* BattleEntraceFrame::GetFuncState(u8 function) const { return Find(m_states, function); }

u32 BattleEntraceFrame::_secondsLeft(int function) const {
    const auto found = m_secondsLeft.find(function);
    // A count may run below 0 while an answer is awaited, and a negative double must not be
    // converted to u32: 12.7 gives 12, -2 gives 0.
    return found == m_secondsLeft.end() ? 0 : u32(std::max(found->second, 0.));
}

void BattleEntraceFrame::RespFunctionState(const char* message) {
    for (const MsgFunctionState& state : reinterpret_cast<const MSG_RESP_FUNCTION_STATE*>(message)->states()) {
        m_states[state.type] = state;
        if (state.type == Function_HeroPoker)
            Player_MiniGame::m_pThis->SetActivityEndTime(Activity_HeroCards, int(state.seconds));
        // A mode that doesn't count down loses its entry, or _updateTime would go on asking about
        // it. A state that counts down with 90 seconds sets the count to 90, whatever was left
        // before.
        if (state.open != CountingDown || (state.type == Function_AllianceBoss && !state.seconds))
            m_secondsLeft.erase(state.type);
        else
            m_secondsLeft[state.type] = state.seconds;
    }
    _refreshCards();
}

// Runs once a second. When a countdown ends, the hall asks the server what is open now.
void BattleEntraceFrame::_updateTime(float seconds) {
    bool isOver = false;
    for (auto& [function, left] : m_secondsLeft) {
        left -= seconds;
        // Asks when the count is exactly 0, then gives the server time to answer: with steps of
        // one second, -1 to -3 stay quiet, and from -4 on each step asks again until an answer
        // erases or renews the count.
        if (function != Function_TeamDungeon && function != Function_TeamDefend) isOver |= left == 0 || left < -3;
    }
    for (E_FUNCTION_TYPE team : {Function_TeamDungeon, Function_TeamDefend}) {
        const MsgFunctionState* state = GameFrame::m_pThis->GetFunctionByIndex(team);
        const auto left = m_secondsLeft.find(team);
        // The team modes go by the state that GameFrame holds and ask once their count is below 0,
        // unless that state says open.
        isOver |= state && state->open != Open && left != m_secondsLeft.end() && left->second < 0;
    }
    if (IsShow() && m_tab == EntraceTab_Alliance) _updataConstroiaTime();
    if (!IsShow() || m_tab == EntraceTab_Alliance) return;
    _updateTimeUI();
    if (isOver) RequestFunctionState();
}

void BattleEntraceFrame::_updateTimeUI() {
    // Stays empty if the chosen card shows no countdown, which clears the time in the bar below.
    std::string selected;
    for (const auto& [function, entry] : m_countDowns) {
        if (!entry->Get("CanvasTime")->isVisible()) continue;
        const u32 seconds = _secondsLeft(function);
        const std::string text = FormatTimeLeft(seconds);
        entry->Text("CanvasTime.Label", text);
        CentreRow(entry->Get<D_Canvas>("CanvasTime"), 0);
        if (entry == m_selected) selected = text;
    }
    Text("#CanvasBottom.CanvasTime.Time", selected);
}
