/*
 * Runs the mode's main screen with its three tabs: opponents, ranking and levels. _changeTab shows
 * one canvas and fills it from the player's stored data or asks the server; answers come back
 * through methods such as AppendItem and RefreshOpponentLineup, which check that their tab is
 * still in front before they draw. Update drives the clocks in each frame: the time left, the
 * opening of a season and the pause after a refresh. A tap on an opponent first fetches the teams,
 * and the team screen opens when they have come and the player agrees.
 */
#include "Classes/UI/Arena/Best3RacingFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Best3.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/System/UserOptAlertFrame.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr const char *Left = "CanvasMain.CanvsTop.CanvasLeft", *Right = "CanvasMain.CanvsTop.CanvasRight",
                     *Own = "RankCanvas.SelfInfoCanvs", *Page = "#EditPage", *Refresher = "CanvasMain.RefreshCanvs",
                     *Claim = "RankCanvas.SelfInfoCanvs.GetCanvas", *Opponents = "CanvasMain.CanvasEnemy.ListBoxEnemy";
// Rows of a ranking message are read up to PageSize, so it must not exceed the number of rows that
// a message holds.
constexpr int MoreAttempts = 92, Attempts = 5, PageSize = 10;
constexpr int Tip_Score = 15, Tip_Credit = 3, Tip_Bonus = 56;  // resources that a tap on their pictures explains

static const MSG_RESP_BEST3_INFO& info() { return my<Player_Best3>()->GetBest3Info(); }
static std::string in(const char* canvas, const char* control) { return FormatText("%s.%s", {canvas, control}); }

// ---- the screen

void Best3RacingFrame::_initUI() {
    Get<D_EditBox>(Page)->SetNumberOnly(true);
    // Eight digits stay within the range of int, so the conversion of the typed page below can't
    // overflow.
    Get<D_EditBox>(Page)->setInputMaxLength(8);
    Click("HelpCanvas", [this] { EventHelpFrame::m_pThis->Show(this, EventHelp_BestOfThree); });
    Click("BackImg", [this] { _changeTab(Best3Hub_Opponents); });
    Click(in(Left, "Ranklist"), [this] { _changeTab(Best3Hub_Ranking); });
    Click(in(Right, "LvlCanvs"), [this] { _changeTab(Best3Hub_Levels); });
    Click(in(Left, "Team"), [this] { Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, this, 0); });
    Click(in(Left, "Reward"), [] { ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, false); });
    Click(in(Left, "AddImage"), &Best3RacingFrame::_addAttempts);
    Click(Refresher, &Best3RacingFrame::_refresh);
    Click(Claim, [] { RequestBest3Reward(); });
    // Asks directly, so it works even when no page has come yet. The other buttons go through
    // _askRanking, which needs a known number of pages.
    Click("RankCanvas.PageCanvs.FristCanvs", [] { RequestBest3Ranking(0); });
    Click("RankCanvas.PageCanvs.PreCanvs", [this] { _askRanking(m_page - 1); });
    Click("RankCanvas.PageCanvs.NextCanvs", [this] { _askRanking(m_page + 1); });
    Click("RankCanvas.PageCanvs.LastCanvs", [this] { _askRanking(m_pageCount - 1); });
    // Players count pages from 1, the server from 0. Of 20 pages, a typed 500 becomes 20 and asks
    // for page 19; an empty box gives 0, then -1, which _askRanking turns down.
    Click("RankCanvas.PageCanvs.CanvasPage.ImgPageSearch",
          [this] { _askRanking(std::min(atoi(Get<D_EditBox>(Page)->GetText().c_str()), m_pageCount) - 1); });
    _explain(*Get<D_Canvas>(Left), {{"ScoreImg", Tip_Score}});
    _explain(*Get<D_Canvas>(Own), {{"NumCanvas.Img", Tip_Score}, {"CashCanvas.CashImg", Tip_Credit}});
    Visible("CanvasWaiting", false);
    HideLeftovers({in(Left, "Ranklist.ImgCircular").c_str()});
    for (int i = 1; i <= Attempts; ++i) HideLeftovers({FormatText("%s.CountCanvs.LightSwordImg%d", {Left, i}).c_str()});
    Get(in(Right, "LvlCanvs.BkImg"))->setScale(0.56f);  // its effect is made for a larger picture
}

void Best3RacingFrame::_explain(D_Canvas& canvas, std::initializer_list<std::pair<const char*, int>> pictures) {
    for (const auto& [picture, tip] : pictures) {
        // The number travels as the picture's tag, because the shared handler is given nothing but
        // the icon.
        canvas.Get(picture)->setTag(tip);
        canvas.Click(picture, [this](D_Control* icon) { _IconClick(icon); });
    }
}

void Best3RacingFrame::_setText() {
    SetTitle(GetTextInfo(34477));
    const std::pair<std::string, int> Texts[] = {{in(Right, "TitleLabel"), 34481},
                                                 {in(Left, "LeftTimes"), 60313},
                                                 {in(Left, "ScoreTitle"), 34484},
                                                 {in(Left, "Reward.LabelTitle"), 34480},
                                                 {in(Left, "Ranklist.LabelTitle"), 1202},
                                                 {in(Left, "Team.LabelTitle"), Phrase::Teams},
                                                 {in(Own, "TipLabel"), 34135},
                                                 {in(Claim, "NameLabel"), Phrase::Collect},
                                                 {"CanvasWaiting.TitleLabel", 127042}};
    for (const auto& [label, text] : Texts) TextId(label, text);
}

void Best3RacingFrame::_initData() {
    Listen(DayBegun, &Best3RacingFrame::RespInitdailyData);
    // With no pages known, _askRanking refuses each page until the first answer comes. The emptied
    // ranking makes the tab ask for fresh data.
    m_page = -1;
    m_pageCount = 0;
    m_ranking = {};
    Get<D_ListBox>("RankCanvas.MemListBox")->RemoveAll();
    _changeTab(m_tab);
    _waitingOPen();
}

void Best3RacingFrame::Show() {
    // If the screen is already open, its contents are renewed and the steps of opening it are left
    // out.
    if (IsShow()) return _fillAnew();
    Show(true);
    StepManager* guide = StepManager::m_pThis;
    if (guide->IsGuide()) guide->Pause();
    guide->CheckGuideByFormShow(Guide_Best3);
}

void Best3RacingFrame::_doClose() {
    // The next opening starts with the opponents, since _initData shows the tab that is kept here.
    m_tab = Best3Hub_Opponents;
    FormBase::_doClose();
}

void Best3RacingFrame::RespInitdailyData() { Close(false); }

void Best3RacingFrame::_changeTab(E_Best3RacingFrameTab tab) {
    m_tab = tab;
    Visible({{"CanvasMain", tab == Best3Hub_Opponents},
             {"HelpCanvas", tab == Best3Hub_Opponents},
             {"RankCanvas", tab == Best3Hub_Ranking},
             {"CanvasIntro", tab == Best3Hub_Levels},
             {"BackImg", tab != Best3Hub_Opponents}});
    if (tab == Best3Hub_Levels) return _initIntroUI();
    if (tab == Best3Hub_Opponents) {
        _updateRacingInfo();
        _updateOpponentInfo();
        return _setRefreshEnable(true);
    }
    constexpr int LastShown = 100;
    _updateRankingInfo();
    Visible("RankCanvas.LabelLoading", !m_ranking.total);
    // A total of 0 stands for no page received. Otherwise the kept page is drawn again without
    // asking the server.
    if (m_ranking.total) return _updateRankMemListBox();
    my<Player_Best3>()->AskForPlace();
    const int rank = info().rank;
    // Opens the page with the player's own row: rank 37 gives 36 / 10 = 3, the page with ranks 31
    // to 40. Without a rank, or beyond 100, it is the first page.
    RequestBest3Ranking(rank >= 1 && rank <= LastShown ? u32(rank - 1) / PageSize : 0);
}

// ---- the season's time

void Best3RacingFrame::Update(float seconds) {
    if (!IsShow()) return;
    if (m_tab == Best3Hub_Opponents) {
        // Rounded up, so that the clock doesn't show 0 while part of a second is left.
        const u32 left = u32(std::ceil(my<Player_Best3>()->GetBest3RemainTime()));
        const std::string text = FormatTimeLeft(left);
        Text(in(Right, "TimeLabel"), text);
        Text("CanvasWaiting.TimeLabel", text);
    }
    _updateRefreshCoolTime(seconds);
    _waitingOPen();
}

// If the screen is open when a new season begins, the season appears at once, or after the player has set his teams.
void Best3RacingFrame::_waitingOPen() {
    const bool isOpen = GameFrame::m_pThis->IsOpenTeamActivity(Function_BestOfThree);
    Visible({{"CanvasWaiting", !isOpen}, {Refresher, isOpen}});
    Visible(in(Right, "TimeLabel"), isOpen);
    Get<D_ListBox>(Opponents)->SetEnabled(isOpen);
    if (!isOpen) m_wasOpen = false;
    // The flag is touched only when the season is open and this screen is on top. If another
    // screen covers it at the opening, the request waits until that one has gone, and it is sent
    // once per opening.
    if (isOpen && _isTop() && !std::exchange(m_wasOpen, true)) RequestBest3Info();
}

// ---- opponents

void Best3RacingFrame::_updateRacingInfo() {
    UpdateAddTimeBtn();
    Text(in(Left, "LabelNum"), "%d", info().score);
    constexpr u16 Rays = 33, Treasure = 38;
    const u8 level = StaticDB::GetBest3Level(u32(info().score));
    const std::string picture = in(Right, "LvlCanvs.LvlImg"), ground = in(Right, "LvlCanvs.BkImg");
    if (const T_Best3_Level* row = StaticDB::GetBest3LvlInfo(level)) Image(picture, row->Icon);
    Get(ground)->ResetEffectTags({Rays});
    Get(picture)->ResetEffectTags(level > 1 ? std::vector<u16>{Treasure} : std::vector<u16>{});
    // Fills in the time at once instead of in the next frame. With 0 seconds the pause after a
    // refresh doesn't move on.
    Update(0);
}

void Best3RacingFrame::UpdateAddTimeBtn() {
    if (!IsShow()) return;
    const int left = StaticDB::GetBest3Limits().battles - info().battles;
    // Of 5 battles with 2 fought, 3 are left: bars 1 to 3 are full, 4 and 5 empty.
    for (int i = 1; i <= Attempts; ++i)
        Get<D_ProgressEx>(FormatText("%s.CountCanvs.CountProgress%d", {Left, i}))->SetContentValue(i <= left ? 100 : 0);
    // Attempts can be added only after at least one was used. When that no longer holds, an open
    // question about the item is closed as well.
    const bool canAdd = CItemMgr::m_pThis->CanUseItem(MoreAttempts) && info().battles;
    Visible(in(Left, "AddImage"), canAdd);
    if (!canAdd) CItemMgr::m_pThis->CloseUseItemAlertFrame(MoreAttempts);
}

void Best3RacingFrame::_addAttempts() {
    // Tested again at the tap, since the button shows how things stood at its last update.
    if (CItemMgr::m_pThis->CanUseItem(MoreAttempts) && info().battles)
        FunctionHelp::WantToDo(Help_Item, MoreAttempts, this);
}

void Best3RacingFrame::_updateOpponentInfo() {
    auto* list = Get<D_ListBox>(Opponents);
    list->RemoveAll();
    for (int i = 0; i < info().opponentCount; ++i) {
        const Best3Opponent opponent = info().opponents[i];
        auto* cell = list->Append()->Get<D_Canvas>("CanvasItem");
        cell->Get<D_AvatarCanvas>("CanvasAvatar")->SetAvatar(opponent.head);
        cell->Text("LabelRank", "%d", int(opponent.score));
        cell->Get<D_Label>("LabelName")->SetWidthLimit(true);
        cell->Text("LabelName", "%s", PlainText(TextOf(opponent.name)));
        cell->Text("BattlePower", "%d", int(opponent.power));
        D_Control *cup = cell->Get("CupImg"), *score = cell->Get("LabelRank");
        // Centres the score on the cup. The label's width depends on its text, so this comes after
        // the text is set.
        score->setPositionX(cup->getPositionX() + float(cup->_width() - score->_width()) / 2);
        PlaceAfter(cell->Get("AtkImg"), cell->Get("BattlePower"), 5);
        // The cell keeps the opponent's id and not its place in the list, so a tap names the
        // player who was drawn there.
        cell->OnClick([this, user = i64(opponent.user)](D_Control*) { _attack(user); });
    }
}

void Best3RacingFrame::RefreshOpponent() {
    if (IsShow() && m_tab == Best3Hub_Opponents) _updateOpponentInfo();
}

void Best3RacingFrame::_attack(i64 opponent) {
    constexpr int EmptyTeam = 34344;
    if (Refuse(info().battles >= StaticDB::GetBest3Limits().battles, Phrase::ThatWasAll) ||
        Refuse(my<Player_Best3>()->GetBest3EmptyLineup() > 0, EmptyTeam))
        return;
    const D_Control* list = GetControl(Opponents);
    // If a second tap were let through, m_opponent would name the second player while the first
    // one's teams arrive.
    if (Awaited::IsBy(list)) return;  // the answer doesn't say whose teams it has
    const Awaited asks(list);
    m_opponent = opponent;
    RequestBest3OpponentLineup(opponent);
}

void Best3RacingFrame::RefreshOpponentLineup(const MSG_RESP_BEST3_OPPONENT_LINEUP* message) {
    constexpr u8 Told = 0, ToldAgain = 3;
    if (!IsShow() || m_tab != Best3Hub_Opponents || (message->result != Told && message->result != ToldAgain)) return;
    m_opponentLineup = *message;
    // The teams are stored before the question is put, because the team screen opens later, from
    // the answer, and m_opponent is read only then.
    UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(
        UserOpt_BestOfThree, [this] { Best3TeamFrame::m_pThis->Show(Best3Tab_Opponent, this, m_opponent); });
}

// ---- the opponents in their places

void Best3RacingFrame::_refresh() {
    // The button is locked only if the request was really sent.
    if (my<Player_Best3>()->ReqBest3Refresh()) _setRefreshEnable(false);
}

void Best3RacingFrame::_setRefreshEnable(bool enable) {
    constexpr float Pause = 3;
    constexpr engine::Color White{255, 255, 255}, Orange{255, 127, 0};
    m_coolTime = enable ? 0 : Pause;
    Get(Refresher)->SetTouchEnable(enable);
    Get(in(Refresher, "BtnImg"))->SetGray(!enable);
    const int most = StaticDB::GetBest3Limits().refreshes;
    if (enable) Text(in(Refresher, "CashFreeLabel"), "%d/%d", most - info().refreshes, most);
    Get<D_Label>(in(Refresher, "CashFreeLabel"))->SetColor(enable ? White : Orange);
    // Right after a refresh this writes the full pause of 3 on the button. When the button is
    // enabled, m_coolTime is 0 and the call returns at once, which ends the circle between these
    // two methods.
    _updateRefreshCoolTime(0);
}

void Best3RacingFrame::_updateRefreshCoolTime(float seconds) {
    if (m_coolTime <= 0) return;
    m_coolTime -= seconds;
    if (m_coolTime <= 0) return _setRefreshEnable(true);
    // Rounded up, so 2.4 seconds read as 3 and the count runs 3, 2, 1.
    Text(in(Refresher, "CashFreeLabel"), "%d", int(std::ceil(m_coolTime)));
}

// ---- ranks

void Best3RacingFrame::_askRanking(int page) {
    if (page >= 0 && page < m_pageCount) RequestBest3Ranking(u32(page));
}

void Best3RacingFrame::AppendItem(const MSG_RESP_BEST3_RANKING* message) {
    if (!IsPage(int(message->page))) return;
    // Kept before the tab is checked, so a page that arrives while another tab is in front is
    // there when the player comes back to the ranking.
    m_ranking = *message;
    if (!IsShow() || m_tab != Best3Hub_Ranking) return;
    _updateRankingInfo();
    _updateRankMemListBox();
}

void Best3RacingFrame::_updateRankMemListBox() {
    auto* list = Get<D_ListBox>("RankCanvas.MemListBox");
    list->RemoveAll();
    Visible("RankCanvas.LabelLoading", false);
    m_page = int(m_ranking.page);
    m_pageCount = PagesOf(m_ranking.total, PageSize);
    Get<D_EditBox>(Page)->SetText(std::to_string(m_page + 1));
    // The last page may be short: of 25 players, page 2 has 25 - 20 = 5 rows. The wide signed type
    // lets a page beyond the end go below 0, which the clamp turns into no rows.
    const i64 rows = std::clamp<i64>(i64{m_ranking.total} - m_page * PageSize, 0, PageSize);
    for (int i = 0; i < rows; ++i) {
        const MSG_RESP_BEST3_RANKING::Row row = m_ranking.rows[i];
        const int rank = m_page * PageSize + i + 1;
        auto* cell = list->Append()->Get<D_Canvas>("ItemCanvs");
        const std::string name = PlainText(TextOf(row.name));
        cell->setVisible(true);
        cell->HideLeftovers({"ViewCanvs"});
        cell->Text("TopLabel", "%d", rank);
        cell->Get<D_Label>("Name")->SetWidthLimit(true);
        // A name of which PlainText leaves nothing still needs something to show in its row.
        cell->Text("Name", "%s", name.empty() ? "???" : name);
        cell->Text("NumCanvas.NumLabel", "%d", int(row.score));
        // A player without a score gets no credit, whatever the rank.
        cell->Text("CashCanvas.NumLabel", "%d",
                   row.score ? StaticDB::GetBest3CreditReward(m_ranking.level, u32(rank)) : 0);
        _explain(*cell, {{"NumCanvas.Img", Tip_Score}, {"CashCanvas.CashImg", Tip_Credit}});
    }
}

void Best3RacingFrame::_updateRankingInfo() {
    constexpr int Waits = 23;
    if (const T_Best3_Level* level = StaticDB::GetBest3LvlInfo(info().level)) Image(in(Own, "LvlImg"), level->Icon);
    Text(in(Own, "RankLabel"), "%d", info().rank);
    Text(in(Own, "NumCanvas.NumLabel"), "%d", int(m_ranking.ownScore));
    const i32 waiting = info().reward;
    const i32 coming = m_ranking.ownScore ? StaticDB::GetBest3CreditReward(info().level, u32(info().rank)) : 0;
    // A reward that waits to be collected comes first; without one, the row shows what the present
    // rank would bring. The button and the tip below follow the same choice, so one of them is
    // shown at a time.
    Text(in(Own, "CashCanvas.NumLabel"), "%d", waiting ? waiting : coming);
    Visible(in(Own, "TipLabel"), !waiting);
    Visible(Claim, waiting);
    // Stopped first, because this method runs again with each page and would otherwise start the
    // effect on top of itself.
    _stopUIEffect(Claim);
    if (waiting) _playUIEffect(Waits, Claim);
}

void Best3RacingFrame::NotifyGetReward() {
    if (IsShow()) _updateRankingInfo();
}

// ---- levels

void Best3RacingFrame::_initIntroUI() {
    auto* list = Get<D_ListBox>("CanvasIntro.ListBoxLevel");
    // The levels come from fixed data, so the list is filled once and kept.
    if (list->Count()) return;
    int from = 1;
    for (const auto& [id, level] : StaticDB::GetBest3Levels()) {
        i32 least = 0, most = 0;
        for (const T_Best3_Reward& reward : level.rewards) {
            most = std::max(most, reward.Credit);
            // 0 means that no least value is known yet, so the first reward sets it: credits of
            // 30, 10 and 20 give "10~30".
            if (!least || least > reward.Credit) least = reward.Credit;
        }
        auto* cell = list->Append()->Get<D_Canvas>("CanvasRankItem");
        cell->Image("ImgNobility", level.Icon);
        cell->Text("ScoreCanvas.LabelNum", "%d", from);
        cell->Text("MoneyCanvas.LabelNum", "%d%%", int(level.Addition));
        cell->Text("CashCanvas.LabelNum", "%d~%d", least, most);
        _explain(*cell,
                 {{"ScoreCanvas.Img", Tip_Score}, {"MoneyCanvas.Img", Tip_Bonus}, {"CashCanvas.Img", Tip_Credit}});
        // Each level begins where the one before it ends: with a MaxScore of 100 and then 300, the
        // rows start at 1, 100 and 300. This needs the levels in rising order, with the highest
        // last.
        from = level.MaxScore;
    }
}
