/*
 * Leads the player through a series of small games. Each begins at a door, where a click requests
 * the event; an entrance effect follows, then the game's panel, the player's choice and the
 * server's answer. m_step records how far the current game is, and the handlers of clicks and
 * answers check it, so that late or repeated ones are ignored. m_tab is the panel on view. After a
 * result, _autoDoNext opens the next door, or returns to the activity's screen after the last
 * game.
 */
#include "Classes/UI/WorldBoss/WorldBossTrickFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityTrickFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"

using namespace engine;

constexpr const char *Stage = "PlayCanvas", *Door = "EntranceCanvas", *Enter = "EntranceCanvas.EnterCanvas";
constexpr int Delayed = 1002, Shaking = 1003;  // tags of the actions

// Relies on the kinds being consecutive numbers, as do the loops over the panels. A kind also
// serves as the number of its tab.
static bool isKnown(u8 kind) { return kind >= Trick_LuckCard && kind <= Trick_Question; }

void WorldBossTrickFrame::_initUI() {
    Click("BkgCanvas", &WorldBossTrickFrame::_autoDoNext);
    Click("HomeCanvas", &WorldBossTrickFrame::_leave);
    Click(Enter, RequestGetTrickEvent, Audio_None);
    _initPanels();
}

void WorldBossTrickFrame::_setText() {
    constexpr int Score = 110045, Rates = 110050;
    constexpr std::pair<int, int> Titles[] = {
        {Trick_LuckCard, 110048}, {Trick_PaidChance, 110047}, {Trick_HeroMemory, 110046}, {Trick_Question, 110049}};
    TextId("EntranceCanvas.ScoreCanvas.TitleLabel", Score);
    for (auto [kind, title] : Titles) {
        _canvas(kind).TextId("ScoreCanvas.TitleLabel", Score);
        _canvas(kind).TextId("TitleCanvas.Label", title);
    }
    for (int kind : {Trick_PaidChance, Trick_HeroMemory}) _canvas(kind).TextId("SubMitCanvas.Label", Phrase::Ok);
    _canvas(Trick_PaidChance).TextId("InfoCanvas.TitleLabel", Rates);
}

void WorldBossTrickFrame::_initData() { _changTab(Tab_Door); }

void WorldBossTrickFrame::Close(bool) {
    if (!IsShow()) return;
    // Otherwise the delayed action could still enter a game on the closed screen, and the
    // wilderness could stay shifted in the middle of a shake.
    _stopEnteranceEffect();
    BaseFrame::Close(false);
}

bool WorldBossTrickFrame::KeyBackClick() {
    _leave();
    return true;
}

void WorldBossTrickFrame::ExitTrick() {
    if (!GetRoot()) return;
    Close(true);
    WorldBossActivityTrickFrame::m_pThis->Show(true);
}

// ---- from game to game

void WorldBossTrickFrame::RespMsgChallengeTrick(const MSG_RESP_WORLDBOSS_CHALLENGETRICK* message) {
    constexpr int Begins = 0, Refused = 4;
    auto* trickster = WorldBossActivityTrickFrame::m_pThis.Shown();
    // After these two results the activity's screen closes; after others it stays open, and only
    // Begins starts the games.
    if (trickster && (message->result == Begins || message->result == Refused)) trickster->Close(false);
    if (message->result != Begins) return;
    // _beginEvent adds 1 at each door, so the first one shows "1/5" if there are 5 games.
    m_eventNo = 0;
    m_eventCount = message->eventCount;
    Show();
}

void WorldBossTrickFrame::_changTab(int tab) {
    m_tab = tab;
    Visible({{"HomeCanvas", tab != Tab_Door && tab != Tab_Effect}, {Door, tab == Tab_Door}});
    for (int kind = Trick_LuckCard; kind <= Trick_Question; ++kind) _canvas(kind).setVisible(kind == tab);
    if (tab == Tab_Door) return _beginEvent();
    if (tab == Tab_Effect) {
        // Set before the effect is played, because _enterGame does nothing in any other step.
        m_step = Step_Effect;
        return _playEnteranceEffect();
    }
    m_step = Step_Intro;
    (this->*_panel().reset)();
    _updateScoreLabel();
}

void WorldBossTrickFrame::_beginEvent() {
    constexpr int Glow = 100;
    m_step = Step_Door;
    ++m_eventNo;
    Text("EntranceCanvas.TitleCanvas.Label", "%d/%d", m_eventNo, m_eventCount);
    _updateScoreLabel();
    _stopEnteranceEffect();
    Get(Enter)->SetTouchEnable(true);
    _playUIEffect(Glow, Enter);
}

// After a lost connection the last answer may come again.
void WorldBossTrickFrame::RespMsgGetTrickEvent(const MSG_RESP_WORLDBOSS_GETTRICKEVENT* message) {
    if (!IsShow() || m_step != Step_Door) return;
    // The kind selects a panel and an entry of the effects' array, so an unknown one must not get
    // further than this.
    if (message->result || !isKnown(message->eventKind)) return Close(true);
    m_event = *message;
    // The server's number replaces the one counted at the door.
    m_eventNo = message->eventNo;
    _changTab(Tab_Effect);
}

void WorldBossTrickFrame::RespMsgDealTrickEvent(const MSG_RESP_WORLDBOSS_DEALTRICKEVENT* message) {
    if (!IsShow() || m_step != Step_Sent) return;
    m_step = Step_Result;
    m_result = *message;  // kept after a refusal, too, because it ends a wheel that is still turning
    // A refusal has no result to show, so the screen moves on as if the player had clicked. The
    // step has to be Step_Result by now, or _autoDoNext would do nothing.
    if (message->result) return _autoDoNext();
    if (message->eventKind != m_event.eventKind && isKnown(message->eventKind)) {
        m_event.eventKind = message->eventKind;
        _changTab(m_event.eventKind);
        _endIntro();
        // _changTab has put the step back to Step_Intro for the new panel, but the answer is
        // already here.
        m_step = Step_Result;
    }
    if (_panel().result) (this->*_panel().result)();
}

void WorldBossTrickFrame::_autoDoNext() {
    if (m_step == Step_Intro) return _endIntro();
    if (m_step == Step_Effect) {
        // A click during the effect skips both the effect and the intro of the game behind it.
        _stopEnteranceEffect();
        _changTab(m_event.eventKind);
        return _endIntro();
    }
    // While the player chooses or an answer is awaited, a click on the background has no effect.
    if (m_step != Step_Result) return;
    if (m_tab == Trick_PaidChance && !m_rates.empty()) return _finishSpin();
    m_eventNo < m_eventCount ? _changTab(Tab_Door) : ExitTrick();
}

// A player who leaves early loses the remaining games, so he is asked first.
void WorldBossTrickFrame::_leave() {
    // Depends on the order of the steps: before Step_Choice the game hasn't really begun, and
    // neither the home button nor the back key leaves it.
    if (m_step < Step_Choice) return;
    // With 5 games, a result in the fifth means that nothing is lost any more, so no question is
    // asked.
    const bool isOver = m_eventNo > m_eventCount || (m_eventNo == m_eventCount && m_step == Step_Result);
    isOver ? ExitTrick() : AlertFrame::m_pThis->Show(Alert_LeaveWorldBossTrick, {});
}

// ---- the door

void WorldBossTrickFrame::_playEnteranceEffect() {
    constexpr int Effects[] = {100, 100, 101, 102, 103};
    const bool isQuick = m_event.eventKind == Trick_PaidChance;
    const float untilItHits = isQuick ? 1.05f : 1.6f;
    _stopEnteranceEffect();
    const bool isShown =
        _playUIEffect(Effects[m_event.eventKind], Stage, 0, nullptr, {this, &WorldBossTrickFrame::_enterGame}) != -1;
    Action* next = act::sequence(
        {act::delay(untilItHits), act::call(this, &WorldBossTrickFrame::_sceneShake), act::call([=, this] {
             // If the effect couldn't be played, its end is never reported, so the game is entered
             // from here after the same delay.
             if (!isShown) _enterGame();
         })});
    // The tag lets _stopEnteranceEffect find and cancel this action.
    next->setTag(Delayed);
    Get(Stage)->runAction(next);
}

// The effect is over.
void WorldBossTrickFrame::_enterGame(int) {
    // If the player has skipped the effect, the game is open already and must not be set up again.
    if (m_step != Step_Effect) return;
    _stopUIEffect(Stage, 1);
    _changTab(m_event.eventKind);
}

// The wilderness behind this screen shakes, less and less.
void WorldBossTrickFrame::_sceneShake() {
    WorldBossFrame* hub = WorldBossFrame::m_pThis.Shown();
    if (!hub) return;
    const float calms = m_event.eventKind == Trick_PaidChance ? 0.7f : 0.5f;
    std::vector<IntervalAction*> moves;
    // Each round moves by a up, right, down and left, so it ends where it began. With 0.5 the
    // rounds are 50, 25, 12.5 and so on down to 1.56: 6 rounds of 4 moves, 0.72 seconds in all.
    // With 0.7 there are 11 rounds, 1.32 seconds.
    for (float a = 50; a > 1; a *= calms)
        for (Point by : {Point(0, a), Point(a, 0), Point(0, -a), Point(-a, 0)}) moves.push_back(act::moveBy(0.03f, by));
    Action* shake = act::sequence(moves);
    shake->setTag(Shaking);
    hub->GetRoot()->GetRoot()->runAction(shake);
}

void WorldBossTrickFrame::_stopEnteranceEffect() {
    _stopUIEffect(Enter);
    _stopUIEffect(Stage, 1);  // silently: the game isn't entered
    Get(Stage)->stopActionByTag(Delayed);
    WorldBossFrame* hub = WorldBossFrame::m_pThis.Shown();
    if (!hub) return;
    hub->GetRoot()->GetRoot()->stopActionByTag(Shaking);
    // A shake stopped halfway through a round leaves the screen off its place.
    hub->Center();
}

// ---- the result

void WorldBossTrickFrame::_updateScoreLabel() {
    const std::string score = WorldBossMgr::FormatThousandsSeparator(WorldBossMgr::m_pThis->GetSelf().trickLastScore);
    Text("EntranceCanvas.ScoreCanvas.ScoreLabel", score);
    // The door and each game have a score label of their own, so all are set, including the hidden
    // ones.
    for (int kind = Trick_LuckCard; kind <= Trick_Question; ++kind) _canvas(kind).Text("ScoreCanvas.ScoreLabel", score);
}

void WorldBossTrickFrame::_showEventPoint() {
    constexpr int Nothing = 110078, Points = 110076;
    // The message tells the points of this game only; the labels show the total kept by
    // WorldBossMgr.
    if (m_result.points)
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Points), {int(m_result.points)}));
    else
        ShowMsg(Nothing);
    _updateScoreLabel();
}
