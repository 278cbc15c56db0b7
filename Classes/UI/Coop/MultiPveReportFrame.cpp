/*
 * Shows how a battle ended and, after a victory, runs the game of cards. Its steps start one
 * another through effects and timed actions: _showWin opens the box, _deal shows the rewards,
 * _cover hides and shuffles them, and _showCosts opens the cards for clicks. A clicked card waits
 * in m_chosen while it is paid for and requested, until ShowCard turns it. SetWon has to come
 * before ShowResult, which reads that flag, and Close clears it. The exit button either leads back
 * to MultiBattleFrame or first asks for the room to be restarted.
 */
#include "Classes/UI/Coop/MultiPveReportFrame.h"

#include <numbers>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_TeamPve.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Coop/InviteMultiPveFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr LiteralFormat<int> Card = "#CanvasItem_%d";
constexpr int LastCard = 7;  // the card for players who have used up their rewards
// Seconds for each of the two quarters in _turn, so a whole turn takes about half a second.
constexpr float HalfTurn = 0.25f;

// Cards count from 0 in the code and from 1 in the layout: card 0 is #CanvasItem_1, and LastCard -
// 1 is #CanvasItem_7.
static std::string cardOf(int card) { return FormatText("#CanvasItem_%d", {card + 1}); }

void MultiPveReportFrame::_initUI() {
    Click("#ExitBtn", &MultiPveReportFrame::_exit);
    Click("#CanvasAddFriend", [this] {
        // Disabled before the request, so a second click can't send it again; _initData enables it
        // for the next report.
        Enable("#CanvasAddFriend", false);
        my<Player_Friends>()->Addfriend(0, MultiBattleFrame::m_pThis->GetOtherPlayerInfo().user);
    });
    ForEach(Card, 1, Cards, [this](D_Canvas& card, int n) {
        // The places are read before any action has moved a card. _flyOut and _cover bring the
        // cards back to them.
        m_places[size_t(n - 1)] = card.getPosition();
        // No sound from the control itself, because _clickCard plays it only when a click is
        // accepted.
        card.OnClick([=, this](D_Control*) { _clickCard(n - 1); }, Audio_None);
    });
    m_lastPlace = Get(cardOf(LastCard - 1))->getPosition();
}

void MultiPveReportFrame::_setText() {
    TextId("#ExitBtn.Label", 67);
    TextId("#CanvasAddFriend.Label", 34108);
    ForEach(Card, 1, Cards, [](D_Canvas& card, int) { card.TextId("CanvasCoin.LabelFree", Phrase::Free); });
}

void MultiPveReportFrame::_initData() {
    // Apart from opening the window, only ShowCard and ResRestartRoom clear these flags. Without
    // an answer the cards and the exit button would stay blocked.
    Listen(SessionResumed, [this] { m_isTurning = m_isRestarting = false; });  // the answer may be lost
    m_isTurning = m_isRestarting = false;
    m_chosen = None;
    m_turned = 0;
    m_isOpen = {};
    // _dealAfter waits on #BoxCanvas and _deal on #RewardCanvas. A wait left over would deal or
    // cover cards in the middle of the new report.
    for (const char* clock : {"#BoxCanvas", "#RewardCanvas"}) Get(clock)->stopAllActions();  // those of the last report
    ForEach(Card, 1, LastCard, [](D_Canvas& card, int) {
        // A turn that is stopped halfway leaves the card narrow, hence the scale. Touch stays off
        // until _cover has laid the cards out.
        card.stopAllActions();
        card.setScale(1);
        card.setVisible(false);
        card.SetTouchEnable(false);
    });
    const MultiPveOtherPlayerInfo& partner = MultiBattleFrame::m_pThis->GetOtherPlayerInfo();
    Text("#LabelLevel", "%s %d", GetTextInfo(34925), GetDungePlayer()->GetMultiPveCurRound());
    Text("#LabelFriendName", PlainText(partner.name));
    // User 0 means that no partner is known. Friends and players on the black list aren't offered
    // either.
    const bool isStranger = partner.user && !my<Player_Friends>()->GetFriendChatUserInfo(partner.user) &&
                            !my<Player_Friends>()->GetBlackUserInfo(partner.user);
    Visible("#CanvasAddFriend", isStranger);
    Enable("#CanvasAddFriend");
    Visible({{"#BoxCanvas", false}, {"#ExitBtn", true}});  // all that is left if another screen has covered this one
}

void MultiPveReportFrame::ShowResult() {
    constexpr int Defeat = 57;
    // A second call while the report is open would count another used reward and deal again.
    if (IsShow()) return;
    Show();
    Visible({{"#BoxCanvas", m_hasWon}, {"#ExitBtn", !m_hasWon}});
    if (m_hasWon) return _showWin();
    PlayResultMusic(false);
    _playUIEffect(Defeat, "#RewardCanvas");
}

// ---- the cards

void MultiPveReportFrame::_showWin() {
    constexpr int Opens = 196;
    constexpr float Seconds = 1.2f;
    PlayResultMusic(true);
    MultiBattleFrame::m_pThis->AddRewardUsed();
    Image("#BoxCanvas.ImgBox",
          GetDungePlayer()->GetMultiPveRewards().size() == Cards ? "ui/res/domain/box3.png" : "ui/res/domain/box1.png");
    const int effect = _playUIEffect(Opens, "#EffectCanvas", 0, nullptr, {this, &MultiPveReportFrame::_opened});
    // With -1 no effect is running that could call _opened, so a fixed wait takes its place;
    // otherwise the cards would never be dealt.
    if (effect == -1) _dealAfter(Seconds);
}

void MultiPveReportFrame::_opened(int) { _dealAfter(0); }

// The wait is an action of #BoxCanvas even at 0 seconds, so _initData can stop it like any other.
void MultiPveReportFrame::_dealAfter(float seconds) {
    Get("#BoxCanvas")->runAction(act::sequence({act::delay(seconds), act::call(this, &MultiPveReportFrame::_deal)}));
}

// Exactly six rewards start the game of cards. With any other number the first reward, if there is
// one, is shown on the seventh card, and the player can leave at once.
void MultiPveReportFrame::_deal() {
    constexpr float Look = 1.5f;
    const auto rewards = GetDungePlayer()->GetMultiPveRewards();
    Visible("#BoxCanvas", false);
    if (rewards.size() != Cards) {
        if (!rewards.empty()) _dropIn(rewards[0]);
        return Visible("#ExitBtn");
    }
    for (int card = 0; card < Cards; ++card) {
        _showFace(card, rewards[size_t(card)]);
        _flyOut(card);
    }
    Get("#RewardCanvas")->runAction(act::sequence({act::delay(Look), act::call(this, &MultiPveReportFrame::_cover)}));
}

// A card flies from the middle of all cards a little beyond its place, and back to it.
void MultiPveReportFrame::_flyOut(int card) {
    constexpr int Columns = 3;
    D_Control* control = Get(cardOf(card));
    // The side points away from the middle: card 0 gives (-1, 1), card 4 gives (0, -1). For a card
    // of 120 by 180, card 0 starts 15 and 22.5 inside its place, flies 40 and 60 beyond it, and
    // returns.
    const Point home = m_places[size_t(card)], side(float(card % Columns - 1), card < Columns ? 1 : -1);
    const Point way(side.x * float(control->_width()), side.y * float(control->_height()));
    control->setPosition(home - way * 0.125f);
    control->runAction(act::sequence({act::moveTo(0.1f, home + way * (1 / 3.f)), act::moveTo(0.2f, home)}));
}

void MultiPveReportFrame::_dropIn(const MultiPveReward& reward) {
    constexpr float Seconds = 0.08f;
    D_Control* card = Get(cardOf(LastCard - 1));
    const Point height(0, float(card->_height()) / 3);
    _showFace(LastCard - 1, reward);
    card->setPosition(m_lastPlace + height);
    card->runAction(act::moveTo(Seconds, m_lastPlace));
}

static void showSide(D_Canvas& card, bool face) { card.Visible({{"RewardCanvas", face}, {"bg", !face}}); }

void MultiPveReportFrame::_showFace(int card, const MultiPveReward& reward) {
    auto* canvas = Get<D_Canvas>(cardOf(card));
    canvas->setVisible(true);
    // The price stays hidden while a face is shown; _showCosts brings it back for covered cards.
    canvas->Visible("CanvasCoin", false);
    showSide(*canvas, true);
    canvas->Image("RewardCanvas.bg",
                  reward.frame == 1 ? "ui/res/mpve/reward_orange.png" : "ui/res/mpve/reward_green.png");
    auto* face = canvas->Get<D_Canvas>("RewardCanvas");
    // At most one of the two lookups is made. Other kinds, and items without an entry, get a
    // general picture by their kind.
    const T_HeroInfo* hero = reward.kind == GoodsKind::HeroSoul ? StaticDB::GetHeroInfo(reward.id) : nullptr;
    const T_ItemInfo* item = reward.kind == GoodsKind::Item ? StaticDB::GetItemDBInfo(reward.id) : nullptr;
    face->Visible({{"ItemIcon", !hero}, {"IconSoul", hero}, {"HeadBkImg", hero}, {"HeroIcon", hero}});
    if (hero) face->Image("HeroIcon", GetHeroPortrait(*hero, "_s"));
    face->Image("ItemIcon",
                item ? std::string(item->icon.data()) : FormatText("ui/res/giftbag/type_%d.png", {reward.kind}));
    face->Text("LabelNum", "%d", reward.count);
    // The result of Refuse isn't needed, as the face is already drawn; this only tells the player
    // why the number is 0.
    Refuse(reward.kind != GoodsKind::HeroSoul && reward.kind != GoodsKind::Item && !reward.count, Phrase::NoPoints);
}

// A card turns about its upright axis: a quarter until only its edge is seen, then a quarter with its other side.
void MultiPveReportFrame::_turn(int card, bool faceUp) {
    auto* canvas = Get<D_Canvas>(cardOf(card));
    // The width follows the cosine. From 0 it falls from 1 to 0, passing 0.71 halfway; from 3,
    // which is 270 degrees, it grows from 0 back to 1. Edge keeps the scale from reaching 0.
    const auto quarter = [canvas](float from) {
        return act::during(HalfTurn, [=](float progress) {
            constexpr float Right = std::numbers::pi_v<float> / 2, Edge = 0.02f;
            canvas->setScaleX(std::max(std::abs(std::cos((from + progress) * Right)), Edge));
        });
    };
    // Touch isn't switched on again here: _cover does so when the card has landed, and a card
    // turned by ShowCard stays off.
    canvas->SetTouchEnable(false);
    canvas->runAction(act::sequence({quarter(0), act::call([=] { showSide(*canvas, faceUp); }), quarter(3)}));
}

// The cards are turned face down, shuffled in the middle, and laid out again.
void MultiPveReportFrame::_cover() {
    constexpr float Wait = 1.2f, Way = 0.5f;
    // The place of the second card, in the middle of the first row, serves as the meeting point.
    const Point middle = m_places[1];
    for (int card = 0; card < Cards; ++card) {
        _turn(card, false);
        D_Control* control = Get(cardOf(card));
        // Runs alongside the turn, which is over well before the wait of 1.2 seconds ends. The
        // moves and the pause add 0.5 each, so the cards are back after about 2.7 seconds.
        control->runAction(act::sequence({act::delay(Wait), act::moveTo(Way, middle), act::delay(Way),
                                          act::moveTo(Way, m_places[size_t(card)]), act::call([=, this] {
                                              control->SetTouchEnable(true);
                                              // All cards take equally long and _showCosts handles
                                              // all six, so the last card makes the one call.
                                              if (card == Cards - 1) _showCosts();
                                          })}));
    }
}

void MultiPveReportFrame::_showCosts() {
    // The price depends on how many cards are already turned, not on the card, so all covered
    // cards show the same one.
    const int cost = StaticDB::GetMultiPveReportCardConsume(m_turned);
    ForEach(Card, 1, Cards, [&](D_Canvas& card, int n) {
        card.Visible({{"CanvasCoin", !m_isOpen[size_t(n - 1)]},
                      {"CanvasCoin.CanvasCoinNum", cost > 0},
                      {"CanvasCoin.LabelFree", cost <= 0}});
        card.Text("CanvasCoin.CanvasCoinNum.LabelCoin", "%d", cost);
    });
    Visible("#ExitBtn");
}

void MultiPveReportFrame::_clickCard(int card) {
    // Tested before the sound, so clicks during a pending request are ignored silently.
    if (m_isTurning) return;
    PlayClickSound();
    if (m_isOpen[size_t(card)]) return;
    // Kept in a member because DoGetCard, which the payment calls later, takes no argument. If the
    // payment doesn't happen, the next click simply overwrites it.
    m_chosen = card;
    const int cost = StaticDB::GetMultiPveReportCardConsume(m_turned);
    if (cost < 1) return DoGetCard();
    if (Refuse(GetMainPlayer()->GetCredit() < cost, Phrase::TooLittleCredit)) return;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, cost, PayAlert_TurnCard, {}, this, true);
}

void MultiPveReportFrame::DoGetCard() {
    // Without a chosen card nothing is requested, and the exchange lets only the first call
    // through until the answer has come.
    if (m_chosen == None || std::exchange(m_isTurning, true)) return;
    MultiPve_RequestReward();
}

void MultiPveReportFrame::ShowCard(int reward) {
    const auto rewards = GetDungePlayer()->GetMultiPveRewards();
    // Both members are reset before the checks below, so that an answer which can't be shown still
    // leaves the cards clickable.
    const int card = std::exchange(m_chosen, None);
    m_isTurning = false;
    // A negative index becomes a huge number through the cast and is turned away too.
    if (!IsShow() || card == None || size_t(reward) >= rewards.size()) return;
    _showFace(card, rewards[size_t(reward)]);
    // _showFace has just turned up the face. The back must be seen again, because _turn changes
    // sides only when the card stands on its edge.
    showSide(*Get<D_Canvas>(cardOf(card)), false);
    m_isOpen[size_t(card)] = true;
    // Has to come before _showCosts, which then shows the price of the next card.
    ++m_turned;
    _turn(card, true);
    _showCosts();
}

// ---- leaving

void MultiPveReportFrame::_exit() {
    if (!m_restarts) return _leave();
    // Further clicks send nothing until ResRestartRoom or a resumed session clears the flag.
    if (!std::exchange(m_isRestarting, true)) MultiPve_RequsetRoomRestart();
}

static void leaveBattle() {
    if (auto* battle = BattleFrame::m_pThis.Shown()) battle->Close(true);
    // The battle data are reset and the state popped only while that state is the current one, so
    // a battle left by another way isn't popped twice.
    if (GameLogic::m_pThis->GetState() != State_MultiPve) return;
    GetDungePlayer()->ResetAll();
    GameStateMgr::m_pThis->PopGameState(State_MultiPve);
}

void MultiPveReportFrame::_leave() {
    Close(false);
    leaveBattle();
    MultiBattleFrame::m_pThis->Show(false);
}

void MultiPveReportFrame::ResRestartRoom(const MSG_RESP_MPVE_ROOM_RESTART* answer) {
    constexpr int PartnerIsGone = 5;
    // With m_restarts cleared, a later click on the exit button leaves directly instead of asking
    // again.
    m_isRestarting = m_restarts = false;
    if (!IsShow()) return;
    const int result = answer->result;
    if (result && result != PartnerIsGone) {
        // Larger results share the last message: 7 becomes 4. Result 5 never gets here, since a
        // missing partner still leaves a room to return to.
        ToastFor(std::min(result, 4), {{1, 34420}, {2, 34307}, {3, Phrase::CantFight}, {4, 124052}});
        return _leave();
    }
    // The room and the leader must be set before ReinviteShow opens the window for that room.
    MultiBattleFrame::m_pThis->SetRoomId(answer->room);
    MultiBattleFrame::m_pThis->SetLeaderTag(answer->isLeader == 1);
    Close(false);
    leaveBattle();
    InviteMultiPveFrame::m_pThis->ReinviteShow(result == PartnerIsGone);
}

void MultiPveReportFrame::Close(bool) {
    if (!IsShow()) return;
    // Cleared so that a victory doesn't carry over: unless SetWon is called again, the next report
    // is a defeat.
    m_hasWon = false;
    constexpr int Silent = 1;
    _stopUIEffect("#EffectCanvas", Silent);
    _stopUIEffect("#RewardCanvas");
    BaseFrame::Close(false);
}
