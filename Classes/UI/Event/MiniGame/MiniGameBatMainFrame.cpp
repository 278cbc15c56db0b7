/*
 * Runs the bats' game between player and server. Taps and buttons become requests; _operateGame
 * queues a confirmed move for _playNext, while a new set of cards comes through _startGame, which
 * deals or stirs them. Other operations than picking go through _ask, which m_awaits blocks until
 * an answer or a timeout; m_isBusy holds back what would disturb a flying card. After an
 * interruption the cards are requested anew instead of being repaired, so the server's state
 * decides.
 */
#include "Classes/UI/Event/MiniGame/MiniGameBatMainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpNumUseForm.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/AlertSimpleResUseForm.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/MiniGame/MiniGameBatStroyForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonRewardRankForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameOverFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

enum : int {
    PerchIsEmpty = 195371,
    AllIsCleared = 195372,
    PerchIsFull = 195373,
    BoardIsEmpty = 195374,
    ColumnIsFull = 195395,
    NothingLeft = 175060,
};
// The numbers run on from 64, so shuffling is 65 and moving out 66. Dialogs get them through
// RewardTypeChangeResType.
enum E_Reward : int { Reward_Revival = 64, Reward_Shuffle, Reward_MoveOut };

static const MSG_RESP_AC_TAG_SHEEP_INFO& info() { return Player_MiniGame::m_pThis->GetBatInfo(); }

static int mostPlays() { return Player_MiniGame::m_pThis->GetMostPlays(Activity_Bat, StaticDB::GetMiniGameBatInfo()); }

// Counts the usable places on the perch: 7 with the pass, otherwise 6. It is asked anew each time,
// as the pass can be bought during a game.
size_t MiniGameBatMainFrame::_room() const { return Player_MiniGame::m_pThis->IsBpVip(Activity_Bat) ? 7 : 6; }

void MiniGameBatMainFrame::_initUI() {
    Get("CanvasMain.CanvasBody")->setAnchor({0.5f, 0.5f});  // the board turns when the cards are mixed
    for (const char* more : {"CanvasTop.CanvasTimes.ImageAdd", "CanvasTop.CanvasRevival.ImageAdd"})
        Click(more, [this] { _onClickButtonGift(); });
    Click(Lock, [this] { _onClickButtonBP(); });
    Click("CanvasItems.ButtonMove", &MiniGameBatMainFrame::_useMoveOut);
    Click("CanvasItems.ButtonShuffle", &MiniGameBatMainFrame::_useShuffle);
    Click("CanvasMain.CanvasResult.ButtonNext", &MiniGameBatMainFrame::_next);
    Click("#ButtonSweep", &MiniGameBatMainFrame::_sweep);
    // Columns count from 1 in the layout and in the request, but from 0 in m_board.
    for (int column = 1; column <= 3; ++column)
        Click(FormatText("CanvasMain.CanvasOut.Image%d", {column}), [this, column] { _tapColumn(column); });
    // The number of places found so far is also the index of the next one: Image0, then Image1 and
    // so on, until a name is missing.
    while (D_Control* place = GetControl(FormatText("CanvasMain.CanvasSlot.Image%d", {m_places.size()})))
        m_places.push_back(place->getPosition());
    // Keeps the images of this canvas for flying cards; other controls in it are skipped.
    for (D_Control* copy : Get<D_Canvas>("CanvasEffect")->GetControls())
        if (auto* image = dynamic_cast<D_Image*>(copy)) m_flying.push_back(image);
}

void MiniGameBatMainFrame::_initData() {
    Listen(SessionResumed, [this] { _requestGameInfo(true); });  // a confirmed move may be lost
    m_awaits = 0;
    // Before the cards come the board is empty, which would otherwise count as won.
    m_isDealt = false;
    _clearBoard();
    Visible("CanvasMain.CanvasSlot", false);  // until the cards come
    Text("CanvasMain.Label", "");
    _requestGameInfo(true);
    _refresh();
    Text("#LabelScore", "%d", info().score);
}

void MiniGameBatMainFrame::_requestGameInfo(bool withCards) {
    // Nothing is requested for a frame that is no longer listed. The last argument is inverted: it
    // tells the server to leave the cards out.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) RequestAcTag(info().activityId, info().tabId, !withCards);
}

// A card may have been flying when another screen covered the board, or the answer to a move has come since.
void MiniGameBatMainFrame::ShowFrame() {
    MiniGameMainBaseFrame::ShowFrame();
    if (!IsShow()) return;
    m_isStirring = false;  // the cards are dealt again instead
    _requestGameInfo(true);
}

// The pass may have been bought meanwhile: it opens the perch's seventh place.
bool MiniGameBatMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = MiniGameMainBaseFrame::RiseToTop(above, popped);
    if (!_isTop()) return rises;
    // Read before the perch is shown anew, so that it tells how the lock looked until now.
    const bool wasLocked = Get(Lock)->isVisible();
    _showPerch();
    // The lock opens only if it was still visible and each place may now be used.
    if (wasLocked && _room() == m_places.size()) _openLock();
    return rises;
}

void MiniGameBatMainFrame::_openLock() {
    constexpr int Opening = 786;
    D_Control* lock = Get(Lock);
    lock->setVisible(true);
    _playUIEffect(Opening, lock);
    // The lock is transparent at once but stays visible for a second while the effect plays. Then
    // it is hidden, and fadeIn restores its opacity, so that it isn't invisible when it is shown
    // again.
    lock->setOpacity(0);
    lock->runAction(act::sequence({act::delay(1), act::hide(), act::fadeIn(0.01f)}));
    _requestGameInfo(false);
}

// ---- the bar above, and time

void MiniGameBatMainFrame::_refreshTop() {
    Text("CanvasTop.CanvasTimes.Label", "%d/%d", Player_MiniGame::m_pThis->GetGameTimes(Activity_Bat), mostPlays());
    Text("CanvasTop.CanvasRevival.Label", "%d", info().revivalNum);
    Grey("#ButtonSweep", !info().playNum);
    const auto show = [this](const std::string& button, bool isFree, u32 held) {
        // A free use goes before the held ones: with 2 held and one free the label says free, and
        // without a free one it says 2. With neither the button is disabled.
        Enable(button, isFree || held);
        isFree ? TextId(button + ".Label", Phrase::Free) : Text(button + ".Label", FormatText("%d", {held}));
    };
    show("CanvasItems.ButtonMove", info().freeMoveOut, info().moveOutNum);
    show("CanvasItems.ButtonShuffle", info().freeShuffle, info().shuffleNum);
}

void MiniGameBatMainFrame::_updateCD() {
    constexpr const char* Countdown = "CanvasTop.CanvasTimes.LabelCD";
    const bool isOver = _isActivityOver(0);
    // The countdown makes sense only while plays are missing, for example at 3 of 5.
    const bool waits = !isOver && info().playNum < mostPlays();
    Visible({{"CanvasEnd", isOver}, {"CanvasMain", !isOver}, {Countdown, waits}});
    TextId("CanvasEnd.Label", 165017, Player_MiniGame::m_pThis->GetBatCurLevel());
    Text("CanvasEnd.LabelScore", "%d", info().score);
    if (!waits) return;
    Text(Countdown, FormatTimeWith2Unit(u32(TimeLeft(info().nextPlayTime)), false));
    const i64 now = ServerNow();
    // Once the next play is due, the server is asked at most once a second. If it was due at 100,
    // the call at 101 asks and stores 101, another call at 101 doesn't, and one at 102 asks again.
    if (info().nextPlayTime < now && std::exchange(m_playAsked, now) != now) _requestGameInfo(false);
}

// ---- answers

void MiniGameBatMainFrame::_startGame() {
    // Cards answer the pending request, so the next one may be sent. After a shuffle they are
    // stirred instead of dealt.
    m_awaits = 0;
    m_isDealt = true;
    m_isStirring ? _stir() : _deal();
}

void MiniGameBatMainFrame::_operateGame(u8 result, u8 operation, u32 value) {
    m_awaits = 0;
    Text("#LabelScore", "%d", info().score);
    if (!result) {
        if (operation == Bat_Pick || operation == Bat_MoveOut || operation == Bat_TakeBack) {
            // The move waits in the queue, because an earlier card may still be flying.
            m_moves.emplace_back(operation, value);
            _playNext();
        }
        return;  // the other operations send the cards anew
    }
    // No cards will follow a refused shuffle, and the next ones must be dealt normally.
    if (operation == Bat_Shuffle) m_isStirring = false;
    ToastFor(result, {{1, Phrase::HasEnded},
                      {2, Phrase::LastDay},
                      {4, PerchIsFull},
                      {5, ColumnIsFull},
                      {6, PerchIsFull},
                      {7, Phrase::TooLittle},
                      {8, PerchIsEmpty},
                      {9, Phrase::TooLittleLeft}});
}

// ---- what the player does

void MiniGameBatMainFrame::_ask(E_BatOperation operation, int value) {
    constexpr int Patience = 4;  // seconds; after that the answer counts as lost
    // Asked at 100, it drops further requests until 103 and accepts the next at 104, unless an
    // answer has reset m_awaits before.
    if (ServerNow() < m_awaits) return;
    m_awaits = ServerNow() + Patience;
    m_isStirring = operation == Bat_Shuffle;
    RequestMiniGameBatOperate(operation, value);
}

void MiniGameBatMainFrame::_tapCard(int key) {
    if (_isActivityOver(Phrase::LastDay)) return;
    // A tap during a flight is kept for later instead of being lost, as the card may be free only
    // after landing.
    if (m_isBusy) return m_taps.push_back(key);
    const BatBoard::Card* card = Find(m_board.GetCards(), key);
    // The check for the end comes last because it can open a dialog; a tap on a covered card must
    // not do that. Picks don't go through _ask, so several can be on their way.
    if (card && card->IsFree() && !_checkGameOver()) RequestMiniGameBatOperate(Bat_Pick, key);
}

void MiniGameBatMainFrame::_tapColumn(int column) {
    // Unlike taps on cards, these are dropped while a card flies.
    if (!_isActivityOver(Phrase::LastDay) && !m_isBusy && !_checkGameOver()) _ask(Bat_TakeBack, column);
}

void MiniGameBatMainFrame::_useMoveOut() {
    const int most = StaticDB::GetMiniGameBatInfo().StackMaxLevel;
    bool isFull = false;
    // One full column is enough to refuse: with a limit of 3, columns of 3, 1 and 0 cards count as
    // full.
    for (size_t column = 0; column < 3; ++column) isFull |= int(m_board.GetColumn(column).size()) >= most;
    // The conditions are tried in order and stop at the first that holds, so the player sees one
    // message at most. A flying card refuses without any.
    if (_isActivityOver(Phrase::LastDay) || Refuse(m_board.IsEmpty(), AllIsCleared) ||
        Refuse(m_board.GetPerch().empty(), PerchIsEmpty) || Refuse(isFull, ColumnIsFull) ||
        Refuse(!info().freeMoveOut && !info().moveOutNum, NothingLeft) || m_isBusy)
        return;
    // The request is sent from the dialog's callback, not with the tap on the button.
    AlertSimpleResUseForm::m_pThis->Show(
        RewardTypeChangeResType(Reward_MoveOut), 0, 0, [this](int, bool) { _ask(Bat_MoveOut); }, info().freeMoveOut);
}

void MiniGameBatMainFrame::_useShuffle() {
    // Cards may remain elsewhere when the board itself has none, so that case has its own message
    // after the check for a cleared game.
    if (_isActivityOver(Phrase::LastDay) || Refuse(m_board.IsEmpty(), AllIsCleared) ||
        Refuse(m_board.GetPerch().size() >= _room(), PerchIsFull) || Refuse(m_board.GetCards().empty(), BoardIsEmpty) ||
        Refuse(!info().freeShuffle && !info().shuffleNum, NothingLeft))
        return;
    AlertSimpleResUseForm::m_pThis->Show(
        RewardTypeChangeResType(Reward_Shuffle), 0, 0, [this](int, bool) { _ask(Bat_Shuffle); }, info().freeShuffle);
}

void MiniGameBatMainFrame::_next() {
    if (!_isActivityOver(Phrase::LastDay) && !Refuse(!info().playNum, Phrase::TooLittleLeft)) _ask(Bat_Start);
}

void MiniGameBatMainFrame::_sweep() {
    constexpr int NothingToSweep = 195143, EachBrings = 195852, Plays = 1067;
    if (Refuse(!info().playNum, NothingToSweep)) return;
    const auto& points = StaticDB::GetMiniGameBatInfo().points;
    // Points are shown for the level before the current one, but no further than the table goes:
    // at level 8 with 5 entries it is min(7, 5) = 5.
    const int level = std::min(Player_MiniGame::m_pThis->GetBatCurLevel() - 1, int(points.size()));
    auto* dialog = AlertSimpNumUseForm::m_pThis.get();
    dialog->Show(info().playNum, [this, dialog](bool isConfirmed, int code) {
        // The number is read when the player confirms, since he can still change it after the
        // dialog opens.
        if (isConfirmed && code == 1) _ask(Bat_Sweep, dialog->GetReturnValue());
    });
    dialog->SetContent(FormatText(GetTextInfo(EachBrings), {ValueOf(points, u8(level))}));
    dialog->SetResID(Plays);
}

// The game is lost, because the perch is full.
void MiniGameBatMainFrame::_endGame(bool canPay, bool revives) {
    // Declining a revival starts the next play. Accepting without the means leads to the gift
    // window, after a notice.
    if (!revives) return _next();
    if (canPay) return _ask(Bat_Revive);
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, NothingLeft, [this] { _onClickButtonGift(); });
}

void MiniGameBatMainFrame::_onClickButtonRank() { _showPoints(MiniGameCommonRewardRankForm::Bats); }

void MiniGameBatMainFrame::_onClickButtonModule() { MiniGameBatStroyForm::m_pThis->Show(_isCleared(), true); }

// Besides its answer this has effects: it shows or hides the victory and opens the dialog for a
// lost game. Six cards fill the perch without the pass, but not with it.
bool MiniGameBatMainFrame::_checkGameOver() {
    constexpr int PerchFull = 195362;
    const bool isFull = m_board.GetPerch().size() >= _room();
    const bool isAnswered = ServerNow() >= m_awaits;  // otherwise the player would choose, and pay, twice
    _showCleared(!isFull && _isCleared());
    // The dialog opens once, and not while a request is awaited. The result is true even then, so
    // taps stay blocked.
    if (isFull && isAnswered && !MiniGameOverFrame::m_pThis.Shown())
        MiniGameOverFrame::m_pThis->Show(
            PerchFull, RewardTypeChangeResType(Reward_Revival),
            [this](E_GameOver choice, bool canPay) { _endGame(canPay, choice == Over_Revive); }, info().freeRevival, 1);
    // Before the first deal the empty board also gives true, which blocks taps without showing a
    // victory.
    return isFull || m_board.IsEmpty();
}
