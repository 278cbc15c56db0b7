/*
 * Shows three cards whose state lives in the page ActivityExFreeLotterySubFrame. Turning one sends
 * a request, and Reveal then flips the card whose number the stored draw holds. A click on the
 * open card claims the reward or offers the task that doubles it, and SendToMail lets the reward
 * fly before the cards are redrawn. Refresh rebuilds cards and texts from the draw, but stands
 * back while m_isSending is set. The tick of each second runs the clocks and closes the screen
 * when the event ends.
 */
#include "Classes/UI/Event/Lottery/FreeLotteryFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/EventPlaces.h"
#include "Classes/UI/Event/Lottery/ActivityExFreeLotterySubFrame.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "engine/Action.h"

using namespace engine;

constexpr int Cards = 3;

static const ActivityExFreeLotterySubFrame& lottery() { return *ActivityExFreeLotterySubFrame::m_pThis.get(); }
static const FreeLotteryDraw& drawn() { return lottery().GetInfo().draw; }
static bool isTaskDone() { return drawn().progress >= drawn().goal; }

void FreeLotteryFrame::_initUI() {
    Click("Close", [this] { Close(false); });
    Click("#View", &FreeLotteryFrame::_showRewards);
    Click("#Btn", &FreeLotteryFrame::_double);
    Get<D_Canvas>("Main")->ForEach("Item_%d", 1, Cards, [this](D_Canvas& card, int number) {
        // Read from the layout before a card starts to float. The cards share this one height, and
        // the last one read stays.
        m_rest = card.Get("A_1")->getPosition().y;
        card.Click("A_1", [this, number] { _turn(number); });
        card.Click("A_2", [this] { _claim(); });
    });
    HideLeftovers({"Canvas1.Label1", "Canvas2.Tip1", "EffectModel"});
}

void FreeLotteryFrame::_initData() {
    Listen(SecondPassed, &FreeLotteryFrame::_update);
    // Cleared before Refresh, which would otherwise return at once if the screen had closed during
    // a flight.
    m_isSending = false;
    for (D_Control* card : Get<D_Canvas>("Main")->GetControls()) card->stopAllActions();  // closed while one turned
    Text("Name", lottery().GetInfo().name());
    Refresh();
    _update(0);
}

void FreeLotteryFrame::Close(bool animated) {
    EndFlights(m_flights);
    BaseFrame::Close(animated);
    // The flag is set while _double sends the player to a task; closing then takes the hub along.
    // The exchange clears it, so it works for one closing.
    if (std::exchange(m_leaves, false)) ActivityExNewFrame::m_pThis->Close(false);
}

void FreeLotteryFrame::_update(float) {
    if (!IsShow()) return;
    const u32 left = u32(TimeLeft(lottery().GetEndTime())), pause = u32(TimeLeft(lottery().GetPauseEnd()));
    if (!left) return FrameManager::m_pThis->EndScreen(this);
    Text("Time", FormatTimeLeft(left));
    if (!m_isPaused) return;
    // When the pause reaches 0, Refresh clears m_isPaused, hides the countdown and lets the cards
    // float again.
    pause ? Text("CD.Tip", FormatTimeLeft(pause)) : Refresh();
}

void FreeLotteryFrame::Refresh() {
    // While the reward flies, its card must stay open; _arrive makes up for the skipped redraw.
    if (!IsShow() || m_isSending) return;
    // A turned card outranks the pause, so its reward can still be claimed.
    m_isPaused = !drawn().card && TimeLeft(lottery().GetPauseEnd());
    Visible("CD", m_isPaused);
    Get<D_Canvas>("Main")->ForEach("Item_%d", 1, Cards,
                                   [this](D_Canvas& card, int number) { _refreshCard(card, number); });
    _refreshTexts();
}

// ---- the cards

void FreeLotteryFrame::_refreshCard(D_Canvas& card, int number) {
    enum { Shining = 409, Floating = 410 };
    // Cards count from 1, so a stored 0 leaves them all face down.
    const bool isTurned = drawn().card == number;
    D_Control *back = card.Get("A_1"), *face = card.Get("A_2");
    // Stopped before the positions and scales are set, or an old movement would go on changing
    // them.
    for (D_Control* side : {back, face}) side->stopAllActions();
    face->setScale(1);  // it may have been growing
    face->SetTouchEnable(true);
    card.Visible({{"A_1", !isTurned}, {"A_2", isTurned}});
    card.Enable("A_1", !m_isPaused);
    _stopUIEffect(card.Get("a"));
    if (isTurned) ItemIn(*card.Get<D_Canvas>("A_2.Item")).SetTypeResInfoBig(lottery().GetInfo().reward.Reward());
    // A paused card rests without effect or movement. No card is turned then, so there is no open
    // face to care for.
    if (m_isPaused) return back->setPositionY(m_rest);
    _playUIEffect(isTurned ? Shining : Floating, card.Get("a"));
    if (isTurned) return;
    // The targets are absolute: with m_rest at 300 the card swings between 320 and 280 and can't
    // drift away over time.
    const auto move = [&](float height) { return act::moveTo(3, {back->getPositionX(), m_rest + height}); };
    back->runAction(act::forever(act::sequence({move(20), move(-20)})));
}

void FreeLotteryFrame::Reveal() {
    constexpr int Turning = 408;
    constexpr float Turns = 0.7f;
    // The draw must already hold the turned card's number, since the control's name is built from
    // it.
    auto* card = IsShow() ? dynamic_cast<D_Canvas*>(GetControl(FormatText("Main.Item_%d", {drawn().card}))) : nullptr;
    if (!card) return;
    _playUIEffect(Turning, card, 1);
    // The flip waits 0.7 seconds under the turning effect. It runs on the card itself, so that
    // Refresh, which stops the actions of both sides, doesn't stop it.
    card->runAction(act::sequence({act::delay(Turns), act::call([this, card] {
                                       Refresh();
                                       D_Control* face = card->Get("A_2");
                                       face->setAnchor({0.5f, 0.5f});
                                       face->setScale(0);
                                       // The face can't be clicked until it has grown to 1.1 and
                                       // settled at 1. If that is cut short, _refreshCard gives
                                       // back scale and touch.
                                       face->SetTouchEnable(false);
                                       face->runAction(
                                           act::sequence({act::scaleTo(0.2f, 1.1f), act::scaleTo(0.1f, 1),
                                                          act::call([face] { face->SetTouchEnable(true); })}));
                                   })}));
}

void FreeLotteryFrame::_turn(int card) {
    constexpr int TakeFirst = 1929;
    // An open card must be claimed before the next is turned, and the player is told so. With no
    // turns left the click does nothing.
    if (!Refuse(drawn().card, TakeFirst) && drawn().allowed > drawn().used)
        RequestAcFreeLotteryGet(lottery().GetInfo().activity, card);
}

void FreeLotteryFrame::SendToMail(const TypeResInfoBig& reward) {
    D_Control* card = IsShow() ? GetControl(FormatText("Main.Item_%d.A_2", {drawn().card})) : nullptr;
    if (!card) return;
    m_flights = FlyToMail(Get("Main"), {{card, reward}}, {.arrived = {this, &FreeLotteryFrame::_arrive}});
    // If no flight started, _arrive wouldn't come, so the screen is locked only when there is one.
    m_isSending = !m_flights.empty();
    if (m_isSending) SetEnabled(false);
}

void FreeLotteryFrame::_arrive(int) {
    m_isSending = false;
    // Another window may lie above by now, so _isTop decides whether the screen takes input again.
    SetEnabled(_isTop());
    Refresh();
}

// ---- taking the reward

// An operator's Arabic texts may leave the count to the screen.
static std::string countFor(int text, int done, int of) {
    const std::string words = GetTextInfo(text);
    // Fewer than two percent signs mean that a number has no place in the text; with 1 done of 3,
    // " (1/3)" is then added.
    return IsArial() && std::ranges::count(words, '%') < 2 ? FormatText(" (%d/%d)", {done, of}) : "";
}

void FreeLotteryFrame::_refreshTexts() {
    enum { Turned = 1931, Tasks = 1933, LastTask = 6 };
    const auto [used, allowed, card, task, progress, goal] = drawn();
    Visible({{"Canvas1", !card}, {"Canvas2", card}});
    Text("Canvas1.Label", FormatText(GetTextInfo(Turned), {int(used), int(allowed)}) + countFor(Turned, used, allowed));
    // Progress beyond the goal is shown as the goal: 7 of 5 reads as 5. Task 2 takes text 1935.
    const int shown = std::min(progress, goal), text = Tasks + task;
    Text("Canvas2.Tip",
         task > LastTask ? ""
                         : FormatText(GetTextInfo(text), {int(goal), shown, int(goal)}) + countFor(text, shown, goal));
}

void FreeLotteryFrame::_claim() {
    enum { Question = 1940, Double = 1933 };
    const int activity = lottery().GetInfo().activity;
    // With the task done the doubled reward is asked for at once, without the question.
    if (isTaskDone()) return RequestAcFreeLotteryGain(activity, true);
    const auto button = [](u8 style, int text, std::function<void()> act) {
        return T_AlertBtn{.style = style, .cost = {0, 0, text}, .click = [act = std::move(act)](D_Control*) {
                              PlayClickSound();
                              // The alert closes before the action runs, because the action may
                              // lead to another screen.
                              AlertPopFrame::m_pThis->Close(false);
                              act();
                          }};
    };
    AlertPopFrame::m_pThis->Show(Phrase::Notice, Question,
                                 {button(1, Phrase::Ok, [activity] { RequestAcFreeLotteryGain(activity, false); }),
                                  button(2, Double, [this] { _double(); })});
}

void FreeLotteryFrame::_double() {
    // The order follows the task numbers: task 1 is the first place, task 6 the last.
    static constexpr EventPlace Places[] = {Place_Campaign,   Place_Defence, Place_Trial,
                                            Place_Recruiting, Place_Ladder,  Place_Attack};
    const size_t task = drawn().task;
    if (isTaskDone()) return RequestAcFreeLotteryGain(lottery().GetInfo().activity, true);
    // Task 0 must be stopped here, as task - 1 would wrap around to a huge index.
    if (task < 1 || task > std::size(Places)) return;
    // Set just around Go, so that a Close called within it also closes the hub. The reset covers a
    // Go that leaves this screen open.
    m_leaves = true;
    Places[task - 1].Go(this);
    m_leaves = false;
}

void FreeLotteryFrame::_showRewards() {
    const MSG_RESP_AC_TAG_FREELOTTERY_REWARD& all = lottery().GetRewards();
    // The reward list arrives separately and may still belong to another activity; then nothing is
    // shown.
    if (all.activity != lottery().GetInfo().activity) return;
    std::vector<TypeResInfoBig> rewards;
    for (const EventReward reward : all.rewards()) rewards.push_back(reward.Reward());
    RewardViewFrame::m_pThis->Show(rewards, GetTextInfo(Phrase::WhatThereIsToWin), GetTextInfo(Phrase::YouCanWinThis));
}
