/*
 * Turns the server's answer to a play or discard into timed movements. The selected cards leave
 * m_hand and new ones are dealt; a discard then frees the table at once, while a played hand is
 * counted, raised by the hero cards and ended by a blow at the boss, before the result decides how
 * it goes on. Steps are queued by _then as actions of CanvasEffect, so stopping that control's
 * actions cancels the rest. They read m_answer, m_selected and m_scoring, which must stay
 * unchanged until the last step.
 */
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Event/HeroPoker/HeroCardMainFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardResultFrame.h"
#include "Classes/UI/Event/MiniGame/CurveBy.h"
#include "Classes/UI/Event/MiniGame/FlyingSparks.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr const char *Score = "CanvasBottom.Canvas2.CanvasScore", *Rate = "CanvasBottom.Canvas2.CanvasRate",
                     *ScoreLight = "CanvasBottom.Canvas2.CanvasScore.Image",
                     *RateLight = "CanvasBottom.Canvas2.CanvasRate.Image", *Total = "CanvasBottom.Canvas2.LabelTotal";

constexpr float SparksStay = 0.8f;

static const MsgHeroPokerGame& game() { return Player_MiniGame::m_pThis->GetHeroPokerGame(); }

static void pulse(D_Control* control, float size = 1.3f) {
    // A pulse may interrupt another one; without the stop and the reset of the scale it would
    // start from a half-grown size.
    control->stopAllActions();
    control->setAnchor({0.5f, 0.5f});
    control->setScale(1);
    control->runAction(act::sequence({act::scaleTo(0.1f, size), act::scaleTo(0.1f, 1)}));
}

static void flash(D_Control* light, float seconds, float wait = 0) {
    light->stopAllActions();
    light->setOpacity(0);
    light->runAction(act::sequence({act::delay(wait), act::fadeIn(seconds), act::fadeOut(0.2f)}));
}

// Where sparks leave a card, or the row of hero cards: to the right of it.
static Point besideOf(const D_Control& from) {
    const Point place = from.getParent()->toWorld(from.getPosition());
    return place + Point(float(from._width()), float(from._height()) / 2);
}

void HeroCardPlayFrame::_then(float seconds, std::function<void()> call) {
    // Calls queued together run side by side, each counting from the moment it was queued. Delays
    // in one method are therefore not added up, but those of a nested call are.
    Get("CanvasEffect")->runAction(act::sequence({act::delay(seconds), act::call(std::move(call))}));
}

void HeroCardPlayFrame::Server_RespMiniGameHeroCardPlay(const MSG_RESP_HEROPOKER_CARD_PLAYDISCARD* answer) {
    const bool isOver = answer->end == Poker_GameWon || answer->end == Poker_GameOver;
    if (!IsShow() && isOver && HeroCardMainFrame::m_pThis.Shown())  // the player has left the table before the end
        HeroCardResultFrame::m_pThis->Show(answer->end, answer->settlement, {});
    if (!IsShow()) return;
    // The answer is copied, because the steps that read it run long after this call has returned.
    m_answer = *answer;
    m_isLocked = m_isMoving = true;
    _refreshButtons();
    // Just the draw pile is brought up to date here; _discard refreshes the other counts at once,
    // _strike after the blow.
    _refreshLibrary();
    answer->move == Move_Discard ? _discard() : _play();
}

// The cards that were played or discarded leave the hand; the new ones come into it.
std::vector<HeroCardPlayFrame::Card> HeroCardPlayFrame::_takeSelected() {
    std::vector<Card> gone;
    // The cards are taken in the order of the hand and not of choice, so callers look up each id
    // in m_selected to find its scoring bit. For the same reason m_selected isn't cleared here.
    for (const Card& card : m_hand)
        if (std::ranges::count(m_selected, card.id)) gone.push_back(card);
    std::erase_if(m_hand, [&](const Card& card) { return std::ranges::count(m_selected, card.id); });
    for (const Card& card : gone) {
        card.canvas->stopAllActions();
        card.canvas->SetTouchEnable(false);
        card.canvas->Visible("BtnInfo", false);
    }
    return gone;
}

void HeroCardPlayFrame::_deal(const std::vector<Card>& kept, float wait) {
    constexpr float Move = 0.2f;
    for (const HeroPokerHandCard& entry : game().Hand())
        if (!_find(entry.id)) m_hand.push_back(_createCard(entry));
    std::ranges::stable_sort(m_hand, std::greater(), &Card::kind);
    for (size_t i = 0; i < m_hand.size(); ++i) {
        D_Canvas* card = m_hand[i].canvas;
        const Point place = _slot(i, m_hand.size());
        // Cards that were in the hand before slide to their new places first; new ones start
        // hidden, one card height lower, and follow 0.2 seconds later. With a wait of 0.1, the old
        // ones move from 0.1 to 0.3 and the new ones from 0.3 to 0.5.
        const bool isNew = !std::ranges::count(kept, card, &Card::canvas);
        if (isNew) card->setPosition(place - Point(0, float(card->_height())));
        card->setVisible(!isNew);
        card->runAction(act::sequence({act::delay(isNew ? wait + Move : wait), act::show(), act::moveTo(Move, place)}));
    }
}

void HeroCardPlayFrame::_discard() {
    constexpr float Flight = 0.3f;
    _refreshCounts();
    const std::vector<Card> gone = _takeSelected();
    const auto* places = Get<D_Canvas>("CanvasBottom.Canvas1.CanvasCardPos");  // the last one, if any, is the pile
    const Point pile =
        places->GetControls().empty() ? places->getPosition() : places->GetControls().back()->getPosition();
    for (const Card& card : gone) {
        const Point way = pile - card.canvas->getPosition();
        const Point first{0.75f * way.x, GetFixedSize(200)}, second{0.45f * way.x, GetFixedSize(100)};
        card.canvas->setZ(10);
        // The cards are hidden at the end of the flight but stay children of CanvasCard, until
        // _refresh or Close removes them all.
        card.canvas->runAction(act::sequence({act::together({CurveBy(card.canvas, Flight, first, second, way),
                                                             act::rotateTo(Flight, -120), act::scaleTo(Flight, 0.3f)}),
                                              act::hide()}));
    }
    // A copy is handed over because _deal adds to m_hand; through a reference to m_hand itself,
    // the new cards would count as kept.
    _deal(std::vector(m_hand), 0.1f);
    _then(Flight, [this] {
        Visible("CanvasBottom.Canvas2", false);
        _goOn();
    });
}

// The player needn't wait until the new cards have risen.
void HeroCardPlayFrame::_goOn() {
    m_selected.clear();
    m_isLocked = m_isMoving = false;
    _refreshButtons();
}

// The played cards step forward one by one and count, the hero cards add to them, and the hero strikes.
void HeroCardPlayFrame::_play() {
    constexpr float Step = 0.2f;
    const std::vector<Card> played = _takeSelected();
    auto* show = Get<D_Canvas>("#CanvasShow");
    const auto& row = show->GetControls();
    const bool hasRow = row.size() >= played.size();  // without it, the cards count where they lie
    // Places beyond the number of cards are hidden before the row is laid out, and the layout is
    // forced now, because the loop below reads the final positions.
    for (size_t n = 0; n < row.size(); ++n) row[n]->setVisible(n < played.size());
    Tool_forceDoLayoutCenter(show, 0);
    for (size_t n = 0; n < played.size(); ++n) {
        D_Canvas* card = played[n].canvas;
        const Point place =
            hasRow ? card->getParent()->toNode(row[n]->toWorld({})) + Point(0.2f * float(row[0]->_width()), 0)
                   : card->getPosition();
        const size_t chosen = size_t(std::ranges::find(m_selected, played[n].id) - m_selected.begin());
        const float size = hasRow ? 1.8f : 1.1f, largest = hasRow ? 2 : 1.2f;
        card->setZ(int(100 - n));
        // With m_scoring 5, binary 101, the first and third chosen cards score; a played card
        // chosen second is shown grey.
        if (!(m_scoring >> chosen & 1)) card->Grey("Img");
        card->runAction(act::sequence({act::delay(float(n) * Step),
                                       act::together({act::moveTo(Step, place), act::scaleTo(Step, largest)}),
                                       act::scaleTo(0.05f, size)}));
    }
    // Card n starts at n * 0.2 and takes 0.25 seconds. With five cards the last is at rest after
    // 1.05, and counting starts at 1.15.
    const float shown = float(played.size()) * Step + 0.15f;
    // After a lost game the hero cards are looked up in the old game, as _refreshHp does with the
    // damage.
    const bool isHelped =
        !(m_answer.end == Poker_GameOver ? Player_MiniGame::m_pThis->GetOldHeroPokerGame() : game()).Heroes().empty();
    _deal(std::vector(m_hand), shown + 1.35f);
    _then(shown, [=, this] { _countCards(played); });
    if (isHelped) _then(shown + 0.5f, [this] { _lightHeroCards(); });
    // The total without hero cards appears 0.5 seconds after `shown`, and the blow follows at
    // 1.01. With hero cards, their lighting starts at 0.5 and sets its total 1 second later, at
    // 1.5, so the blow waits until 2. The card list is captured by value, since this method ends
    // long before.
    _then(shown + (isHelped ? 2 : 1.01f), [=, this] { _strike(played); });
}

void HeroCardPlayFrame::_countCards(const std::vector<Card>& played) {
    constexpr int Sparks[] = {4334, 4333, 4332, 4331, 4322};
    for (size_t i = 0; i < played.size(); ++i) {
        // There must be a colour of sparks for each card played, so this array has to grow with
        // MostPlayed.
        FlySparks(Sparks[i], *Get("CanvasEffect"), besideOf(*played[i].canvas), *Get(Score), {0.15f, SparksStay});
        const size_t chosen = size_t(std::ranges::find(m_selected, played[i].id) - m_selected.begin());
        const auto* info = Find(StaticDB::GetMiniGameHeroCardInfo().commonCards, played[i].kind);
        // Just the scoring cards add chips to the base value that _refreshMultsAndChips left in
        // m_chips. This is the hand by itself; the hero cards' share comes with the server's
        // values in _lightHeroCards.
        if (info && m_scoring >> chosen & 1) m_chips += Poker_PokerCard{1, info->CardPoint, info->CardSuit}.Chips();
    }
    _showValues(m_chips, double(m_mults));
    pulse(Get(Score));
    flash(Get(ScoreLight), 0.1f, 0.15f);
    _then(0.5f, [this] {
        Text(Total, "%d", m_chips * m_mults);
        pulse(Get(Total));
    });
}

void HeroCardPlayFrame::_lightHeroCards() {
    constexpr int ToScore = 4322, ToRate = 4331;
    D_Control* row = Get("CanvasTopCenter.Canvas1");
    flash(Get("CanvasTopCenter.Canvas1.ImageLight"), 0.2f);
    _then(0.2f, [=, this] {
        FlySparks(ToScore, *Get("CanvasEffect"), besideOf(*row), *Get(Score), {0.3f, SparksStay});
        FlySparks(ToRate, *Get("CanvasEffect"), besideOf(*row), *Get(Rate), {0.3f, SparksStay});
    });
    _then(0.6f, [this] {
        // From here on the server's values replace those counted locally. Dividing by 100.0 keeps
        // the fraction of the multiplier: 250 is shown as 2.50.
        _showValues(m_answer.chips / 100, m_answer.mults / 100.0);
        for (const char* changed : {Score, Rate}) pulse(Get(changed));
        for (const char* light : {ScoreLight, RateLight}) flash(Get(light), 0.1f);
    });
    _then(1, [this] {
        // The divisions stand in the same order as in _refreshHp, so both round alike and the
        // total agrees with the hit points taken.
        Text(Total, "%d", i64(m_answer.chips) / 100 * m_answer.mults / 100);
        pulse(Get(Total), 1.5f);
    });
}

void HeroCardPlayFrame::_strike(const std::vector<Card>& played) {
    constexpr int Hit = 809;
    constexpr float Run = 0.1f;
    for (const Card& card : played) card.canvas->setVisible(false);
    Visible("CanvasBottom.Canvas2", false);
    D_Control *hero = Get("CanvasBottom.RoleRootMy"), *boss = Get("CanvasBottom.RoleRootBoss");
    // Each figure runs half the gap, less a quarter of the hero's width. With places at 100 and
    // 700 and a width of 200, that is (600 - 100) / 2 = 250. Where _refresh has swapped the sides,
    // the sign turns round.
    const float way = (IsArial() ? -1 : 1) * (m_bossX - m_heroX - float(hero->_width()) / 2) / 2;
    const auto charge = [=](D_Control* root, float by) {
        root->stopAllActions();
        root->runAction(
            act::sequence({act::easeIn(act::moveBy(Run, {by, 0}), 2), act::delay(0.4f), act::moveBy(Run, {-by, 0})}));
    };
    charge(hero, way);
    charge(boss, -way);
    // The hit points fall when the two meet, at the end of the run.
    _then(Run, [this] {
        _playUIEffect(Hit, "CanvasBottom.CanvasAttackEffect");
        _refreshHp();
    });
    // The run, the stop of 0.4 and the way back take 0.6 seconds, so both figures stand in their
    // places again before the result appears.
    _then(2 * Run + 0.4f, [this] {
        _refreshCounts();  // not before: the money tells whether the boss is beaten
        _refreshListBox1();
        _showHeroCardResultFrame();
    });
}

void HeroCardPlayFrame::_showHeroCardResultFrame() {
    const MSG_RESP_HEROPOKER_CARD_PLAYDISCARD answer = m_answer;
    if (answer.end == Poker_GoesOn) return _goOn();
    // The player may leave from here on, but m_isLocked stays set, so no card can be chosen behind
    // the result of a won blind.
    m_isMoving = false;
    if (answer.end == Poker_BlindWon)
        return HeroCardResultFrame::m_pThis->Show(answer.end, answer.settlement, [this] {
            // The table may have been closed by the time this is called, and then there is nothing
            // to show the rewards on.
            if (IsShow()) _showCanvasReward();
        });
    Close(false);
    HeroCardResultFrame::m_pThis->Show(answer.end, answer.settlement, {});
}
