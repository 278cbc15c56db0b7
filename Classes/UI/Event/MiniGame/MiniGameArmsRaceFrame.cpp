/*
 * Plays a run on the screen, while m_run keeps its rules and counts. Show begins the run and
 * starts the animation of the wanted chip, whose last step calls _startGame; after that _update
 * steps m_run each frame and turns over the cards it returns, until the run is over and _finish
 * hands it to the result screen. m_isRunning lets both steps and taps through, and is false during
 * the animation, the question about quitting and after the end. One index names a card in m_cards,
 * m_places and m_run.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/MiniGame/FlyingSparks.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceResultFrame.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

constexpr const char *Closed = "ui/res/ArmsRace/card.png", *Opened = "ui/res/ArmsRace/card2.png",
                     *Bonus = "ui/res/ArmsRace/card3.png";
constexpr float Turn = 0.1f;  // seconds for half a turn of a card

static void colour(D_Control* label, Color color) {
    if (auto* text = dynamic_cast<D_Label*>(label)) text->SetColor(color);
}

void MiniGameArmsRaceFrame::Show(const MSG_RESP_ARMSRACE_BEGIN& start) {
    const T_MiniGame_ArmsRaceData* race = StaticDB::GetMiniGameArmsRaceData(start.race);
    if (!race) return;
    BaseFrame2::Show();
    if (!IsShow()) return;
    // Begin takes the number of cards, so _initUI must have filled m_cards by now.
    m_run.Begin(start, *race, m_cards.size());
    _refreshGetted();
    _showTargetAnim();
}

void MiniGameArmsRaceFrame::_initUI() {
    constexpr size_t Most = 16;
    Click("ButtonClose", &MiniGameArmsRaceFrame::_quit);
    for (D_Canvas* card : CanvasesIn(Get<D_Canvas>("#CanvasBoxes"))) {
        // Canvases beyond the sixteenth get no click handler and no index, so the run doesn't know
        // them.
        if (m_cards.size() == Most) break;
        // With the anchor in the middle, a card whose x scale goes to 0 narrows towards its own
        // centre, as if it turned.
        card->setAnchor({0.5f, 0.5f});
        card->Click("Image", [this, box = m_cards.size()] { _onClickBox(box); });
        m_cards.push_back(card);
        m_places.push_back(card->getPosition());
    }
    Get("CanvasHint.CanvasTarget")->setAnchor({0.5f, 0.5f});
}

void MiniGameArmsRaceFrame::_initData() {
    Scheduler& scheduler = Director::instance()->scheduler();
    // Removing the old entry first keeps _update at one call per frame when the frame is shown
    // again.
    scheduler.unschedule(this, {this, &MiniGameArmsRaceFrame::_update});
    scheduler.schedule(this, {this, &MiniGameArmsRaceFrame::_update}, 0);
}

// ---- before the first card: the wanted chip

void MiniGameArmsRaceFrame::_showTargetAnim() {
    m_isRunning = false;
    for (size_t box = 0; box < m_cards.size(); ++box) _resetBox(box);
    Get("CanvasEffect")->removeAllChildren();
    Visible({{"ButtonClose", false}, {"CanvasCD", false}, {"CanvasMain.CanvasCombo", false}, {"CanvasTarget", false}});
    const std::string picture = StaticDB::GetMiniGameArmsRaceIcon(m_run.Target());
    auto* card = Get<D_Canvas>("CanvasHint.CanvasTarget");
    auto* text = Get<D_Canvas>("CanvasHint.Canvas");
    D_Control* ground = text->Get("ImageBg");
    const auto turn = [card](bool isOpen) {
        card->Visible({{"ImageEmpty", !isOpen}, {"ImageBg", isOpen}, {"Image", isOpen}});
    };
    Image("CanvasTarget.Image", picture);
    card->Image("Image", picture);
    turn(false);
    Visible("CanvasHint");
    // An animation left from an earlier start would otherwise go on and call _startGame a second
    // time.
    for (D_Control* control : {static_cast<D_Control*>(card), static_cast<D_Control*>(text), ground})
        control->stopAllActions();
    card->setVisible(true);
    card->setPosition(Get("CanvasHint.CanvasSrc")->getPosition());
    card->setScale(0.01f);
    const D_Control* target = Get("#LabelTarget")->GetCanvas();
    // The card grows, narrows to nothing, gets its picture while it has no width, opens, waits a
    // second and flies to the counter. The steps add up to 0.2 + 0.15 + 0.15 + 1 + 0.5 + 0.1 = 2.1
    // seconds before the game starts.
    card->runAction(act::sequence({act::scaleTo(0.2f, 1), act::scaleTo(0.15f, 0, 1), act::call([=] { turn(true); }),
                                   act::scaleTo(0.15f, 1), act::delay(1), act::moveTo(0.5f, target->getPosition()),
                                   act::hide(), act::delay(0.1f), act::call([this] { _startGame(); })}));
    text->SetRecursiveCascadeOpacityEnabled(true);
    text->setOpacity(0);
    text->runAction(act::sequence({act::delay(0.2f), act::fadeIn(0.3f), act::delay(1), act::fadeOut(0.3f)}));
    ground->setOpacity(0);
    ground->runAction(act::sequence({act::delay(0.4f), act::fadeIn(0.4f), act::delay(1), act::fadeOut(0.3f)}));
}

void MiniGameArmsRaceFrame::_startGame() {
    Text("CanvasCD.LabelCD", "");
    Visible({{"CanvasHint", false}, {"CanvasCD", true}, {"CanvasTarget", true}, {"ButtonClose", true}});
    m_isRunning = true;
}

// ---- each frame

void MiniGameArmsRaceFrame::_update(float seconds) {
    if (!m_isRunning || !_isTop()) return;
    const std::vector<ArmsRaceRun::Card> cards = m_run.Step(seconds);
    // During the countdown only the number is written, and the rest of the frame's work waits.
    if (const int left = m_run.SecondsToStart()) return Text("CanvasCD.LabelCD", "%d", left);
    // The hidden combo serves as the sign that the countdown has just ended, so this switch
    // happens once per run.
    if (!Get("CanvasMain.CanvasCombo")->isVisible()) {
        Visible({{"CanvasCD", false}, {"CanvasMain.CanvasCombo", true}});
        _refreshCombo();
    }
    for (const ArmsRaceRun::Card& card : cards) _turnOver(card);
    if (m_run.IsOver()) _finish();
}

void MiniGameArmsRaceFrame::_finish() {
    m_isRunning = false;
    MiniGameArmsRaceResultFrame::m_pThis->Show(m_run);
}

void MiniGameArmsRaceFrame::_quit() {
    constexpr int Quits = 194854;
    // The animation of the wanted chip ends in _startGame, which would set m_isRunning again
    // behind the question.
    if (Get("CanvasHint")->isVisible()) return;
    m_isRunning = false;  // until the player has answered; open cards go on, so that nobody can study them meanwhile
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Quits, [this](bool quits, int) {
        // The frame may have been closed before the answer comes; then there is no run to finish
        // or resume.
        if (!IsShow()) return;
        quits ? _finish() : void(m_isRunning = true);
    });
}

void MiniGameArmsRaceFrame::Close(bool animated) {
    m_isRunning = false;
    Director::instance()->scheduler().unschedule(this, {this, &MiniGameArmsRaceFrame::_update});
    BaseFrame2::Close(animated);
}

// ---- cards

void MiniGameArmsRaceFrame::_resetBox(size_t box) {
    D_Canvas* card = m_cards[box];
    // The actions must stop before the place and scale are put back, or a running turn or shake
    // would change them again. It also drops a pending _turnOffBox or close of this card.
    card->stopAllActions();
    card->setPosition(m_places[box]);
    card->setScale(1);
    card->Image("ImageBg", Closed);
    D_Control* chip = card->Get("Image");
    chip->stopAllActions();
    chip->SetTouchEnable(true);
    chip->setVisible(false);
}

void MiniGameArmsRaceFrame::_turnOver(const ArmsRaceRun::Card& card) {
    _resetBox(card.box);
    // The picture changes while the card has no width. Both half turns count towards the card's
    // time: with card.seconds = 1 the delay is 1 - 2 * 0.1 = 0.8, and _turnOffBox is called after
    // 1 second in all.
    m_cards[card.box]->runAction(
        act::sequence({act::scaleTo(Turn, 0, 1), act::call([=, this] { _turnOnBox(card); }), act::scaleTo(Turn, 1),
                       act::delay(card.seconds - 2 * Turn), act::call([this, box = card.box] { _turnOffBox(box); })}));
}

void MiniGameArmsRaceFrame::_turnOnBox(const ArmsRaceRun::Card& card) {
    D_Canvas& box = *m_cards[card.box];
    box.Image("ImageBg", m_run.IsBonus() ? Bonus : Opened);
    box.Image("Image", StaticDB::GetMiniGameArmsRaceIcon(card.chip));
    box.Visible("Image");
}

void MiniGameArmsRaceFrame::_turnOffBox(size_t box) {
    const int combo = m_run.Combo();
    m_run.Expire(box);
    // Expire may lower the combo; the label is redrawn only then.
    if (m_run.Combo() < combo) _refreshCombo();
    _resetBox(box);
}

void MiniGameArmsRaceFrame::_onClickBox(size_t box) {
    constexpr int Hit = 728;
    if (!m_isRunning || m_run.IsPausing()) return;
    D_Canvas* card = m_cards[box];
    // Touch stays off until _resetBox, so one opening of a card is tapped once. Stopping the
    // actions takes away its _turnOffBox, so a tapped card doesn't expire as well; the scale is
    // restored because the tap may come in the middle of a turn.
    card->Get("Image")->SetTouchEnable(false);
    card->stopAllActions();
    card->setScale(1);
    const auto close = act::call([=, this] {
        m_run.Close(box);
        _resetBox(box);
    });
    if (m_run.Tap(box)) {
        _playUIEffect(Hit, card);
        _flyEffect(*card);
        card->runAction(act::sequence({act::delay(0.3f), close}));
        // The count changes after 0.5 seconds, when the sparks from _flyEffect arrive with their
        // default flight time.
        Get("#LabelTarget")->runAction(act::sequence({act::delay(0.5f), act::call([this] { _refreshGetted(); })}));
    } else {
        // The moves of the shake add up to zero in x (10 - 5 - 10 - 5 + 10) and in y (10 - 20 + 5
        // + 13 - 8), so the card ends where it began.
        card->runAction(
            act::sequence({act::moveBy(0.05f, {10, 10}), act::moveBy(0.1f, {-5, -20}), act::moveBy(0.03f, {-10, 5}),
                           act::moveBy(0.08f, {-5, 13}), act::moveBy(0.06f, {10, -8}), act::delay(0.05f), close}));
    }
    _refreshCombo();
    // A tap can bring the run into its pause before the bonus. Further taps are turned away by the
    // check at the top until BeginBonus is called 0.9 seconds later.
    if (m_run.IsPausing())
        Get("CanvasMain.CanvasCombo.LabelCombo")->runAction(act::sequence({act::delay(0.9f), act::call([this] {
                                                                               _change2SpecialTime();
                                                                           })}));
}

void MiniGameArmsRaceFrame::_change2SpecialTime() {
    // BeginBonus names the boxes to be closed; resetting them also cancels their pending actions.
    for (size_t box : m_run.BeginBonus()) _resetBox(box);
}

void MiniGameArmsRaceFrame::_flyEffect(const D_Canvas& card) {
    constexpr int Sparks = 4322;
    FlySparks(Sparks, *Get("CanvasEffect"), card, *Get("#LabelTarget")->GetCanvas());
}

// ---- counts

void MiniGameArmsRaceFrame::_refreshGetted() {
    constexpr int Counted = 729;
    const int got = m_run.Hits() + m_run.BonusHits(), wanted = m_run.TargetNum();
    // Nothing is played at zero, as when Show refreshes the count for a new run.
    if (got) _playUIEffect(Counted, Get("#LabelTarget")->GetCanvas());
    Text("#LabelTarget", "%d/%d", got, wanted);
    ShowLacking(*this, "#LabelTarget", got > wanted, {{255, 38, 38}});
}

void MiniGameArmsRaceFrame::_refreshCombo() {
    constexpr const char* Combo = "CanvasMain.CanvasCombo.LabelCombo";
    Text(Combo, "%d", m_run.Combo());
    // The second colour appears only when the combo is 0 after a slip, not at the untouched 0 of a
    // new run.
    colour(Get(Combo), m_run.Combo() || !m_run.HasSlipped() ? Color{255, 210, 56} : Color{231, 56, 55});
}
