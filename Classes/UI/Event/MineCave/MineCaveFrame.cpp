/*
 * Plays a dig as a chain of timed steps. A button sends the request, and Server_RespMineCaveDig
 * keeps the answer in m_dig, locks the buttons and starts a sequence on the rock that calls
 * _showFinds, then _walk, which ends in _arrive and unlocks them. _stop breaks the chain off and
 * _settle puts the scene back to rest. Numbers come from the hub page through cave(), which must
 * be up to date before the Server_ methods run.
 */
#include "Classes/UI/Event/MineCave/MineCaveFrame.h"

#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"
#include "Classes/UI/Event/MineCave/MineCavePayFrame.h"
#include "Classes/UI/Event/MineCave/MineCaveRewardFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_TimerImage.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

// The tags are the numbers of digs, with -1 for the free one, so _onClickSubmit can work with the
// tag directly.
constexpr int Ten = 10, Free = -1;  // tags of the buttons
constexpr const char *Cave = "CanvasMainBg", *Miner = "#Role", *Ring = "#SpecNum";
constexpr const char* Buttons[] = {"#CanvasButtons1.ButtonSubmit0", "#CanvasButtons2.ButtonSubmit1",
                                   "#CanvasButtons2.ButtonSubmit10"};
constexpr const char* Lodes[] = {"#Lode0", "#Lode1", "#Lode2", "#Lode3", "#Lode4"};

static const MSG_RESP_AC_TAG_MINECAVE_INFO& cave() { return ActivityExMineCaveSubFrame::m_pThis->GetMineCaveInfo(); }

void MineCaveFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(false); });
    Click("ResInfo", [](D_Control* bar) { ResTipInfoPopFrame::m_pThis->Show(bar->getTag()); });
    Click("RewardInfo", [] { MineCaveRewardFrame::m_pThis->Show(0, true); });
    Click("#SpecView", &MineCaveFrame::_onClickGoal);
    Click("Gold", [] { MineCavePayFrame::m_pThis->Show(true); });
    for (const char* button : Buttons) Click(button, &MineCaveFrame::_onClickSubmit);
    HideLeftovers({"EffectModel"});
    // Taken here because _flyRewards moves EffectModel to each start, after which its own height
    // is lost.
    m_findsY = Get("EffectModel")->getPositionY();
}

void MineCaveFrame::Show() {
    if (ActivityExMineCaveSubFrame::m_pThis->IsOpen()) BaseFrame2::Show();
}

void MineCaveFrame::_initData() {
    Listen(SecondPassed, &MineCaveFrame::_update);
    Text("LabelName", cave().name());
    _settle();
    _update();
}

// Movements that another screen has interrupted count as finished.
void MineCaveFrame::ShowFrame() {
    // Without this test, a call for a screen that is already up would break off a running dig.
    const bool wasShown = IsShow();
    BaseFrame2::ShowFrame();
    if (!wasShown && IsShow()) _settle();
}

void MineCaveFrame::Close(bool animated) {
    if (!IsShow()) return;
    _stop();
    BaseFrame2::Close(animated);
}

// ---- what the player has

bool MineCaveFrame::CheckShow() {
    if (!IsShow()) return false;
    if (ActivityExMineCaveSubFrame::m_pThis->IsOpen()) return true;
    FrameManager::m_pThis->EndScreen(this);
    return false;
}

void MineCaveFrame::Refresh() {
    if (CheckShow()) _showButtons();
}

void MineCaveFrame::_update() {
    if (!CheckShow()) return;
    const u32 left = u32(TimeLeft(ActivityExMineCaveSubFrame::m_pThis->GetEndTime()));
    Text("LabelTime", FormatTimeLeft(left));
}

void MineCaveFrame::SetEffectPlaying(bool playing) {
    BaseFrame2::SetEffectPlaying(playing);
    _showButtons();
}

void MineCaveFrame::_showButtons() {
    constexpr int Waits = 310, FirstChest = 7;
    if (!IsShow()) return;
    Text("#ResNum", "%d", int(cave().tools));
    ShowLacking(*this, "#CanvasButtons2.LabelTip1", cave().tools < 1, {{255, 38, 38}});
    ShowLacking(*this, "#CanvasButtons2.LabelTip10", cave().tools < Ten, {{255, 38, 38}});
    for (const char* button : Buttons) Get(button)->SetTouchEnable(!IsEffectPlaying());
    for (const char* row : {"#CanvasButtons1", "#CanvasButtons2"}) Grey(row, IsEffectPlaying());
    const bool hasGoal = cave().goalState != MineCaveGoal_None;
    Visible({{"#CanvasButtons1", cave().isFree},
             {"#CanvasButtons2", !cave().isFree},
             {"Gold", cave().boxesLeft},
             {"CanvasSpec", hasGoal}});
    // Stopped first so that repeated refreshes don't pile up effects and a goal that has been
    // claimed loses its glow.
    _stopUIEffect("#SpecView");
    if (!hasGoal) return;
    const auto goal = std::ranges::find(cave().goals, u16(cave().goal), [](const auto& one) { return u16(one.goal); });
    // The chest's picture follows the goal's place in the list: the first gives item0227, the
    // third item0229. A goal that isn't found takes the first picture.
    const int number = goal == cave().goals.end() ? 0 : int(goal - cave().goals.begin());
    Image("#SpecView", "icon/bag/item022%d.png", FirstChest + number);
    if (cave().goalState == MineCaveGoal_Reached) _playUIEffect(Waits, "#SpecView");
}

// A bead leads the ring that fills.
void MineCaveFrame::_showProgress(bool animated) {
    constexpr int Bead = 524;
    constexpr float Turn = 3.6f, FromTop = -90;
    if (!IsShow()) return;
    const int progress = cave().progress, goal = cave().goal;
    // 30 of 40 gives 75, and 50 of 40 is held at 100. A goal of 0 gives 0 instead of a division by
    // zero.
    const int percent = goal ? std::min(progress * 100 / goal, 100) : 0;
    const float seconds = animated ? 0.3f : 0;
    auto* ring = Get<D_TimerImage>(Ring);
    ring->StopUIEffect();
    if (cave().goalState == MineCaveGoal_None) return;
    Node* bead = progress ? UIEffectPlayer::GetInstance()->getChild(ring->PlayUIEffect(Bead)) : nullptr;
    if (bead) {
        // Reads where the ring stands now, so this must come before SetProgressValue. At 3.6
        // degrees per percent less 90, 0 percent is -90 degrees and 75 percent is 180.
        bead->setRotation(ring->getPercentage() * Turn + FromTop);
        bead->runAction(act::rotateTo(seconds, float(percent) * Turn + FromTop));
    }
    ring->SetProgressValue(percent, seconds);
    Text("#SpecLab", "%d/%d", progress, goal);
}

// ---- buttons

void MineCaveFrame::_onClickSubmit(D_Control* button) {
    enum { LastDay = 175023, TooFewTools = 160290 };
    const int digs = button->getTag();
    if (IsEffectPlaying() || Refuse(cave().state == MineCave_Ended, LastDay) || !CheckShow()) return;
    // The free button's -1 is never more than the tools held, so a free dig passes with none left.
    // The cast to int keeps the comparison signed.
    if (Refuse(digs > int(cave().tools), TooFewTools) || !HasMailRoom()) return;
    RequestMineCaveDig(u16(digs == Free ? 1 : digs), cave().activity, digs == Free);
}

void MineCaveFrame::_onClickGoal() {
    constexpr int Goals = 2;
    if (cave().goalState != MineCaveGoal_Reached) return MineCaveRewardFrame::m_pThis->Show(Goals, true);
    if (HasMailRoom()) RequestMineCaveReward(cave().activity);
}

void MineCaveFrame::Server_RespMineCaveBoxBuy() {
    constexpr int Box = 502, AtLeft = -1;
    if (!CheckShow()) return;
    // The page has already stored the new boxesLeft, so this also hides the Gold button after the
    // last box.
    Refresh();
    _throwBox(Box, AtLeft);
}

void MineCaveFrame::Server_RespMineCaveReward(const MSG_RESP_AC_MINECAVE_CUM_REWARD* message) {
    constexpr int Gap = 20;
    if (!CheckShow()) return;
    const D_Control* spec = Get("CanvasSpec");
    _flyRewards(FirstRewards(message->rewards, message->rewardCount), spec->getPosition() + Point(GetFixedSize(10), 0),
                Gap);
    Refresh();
    _showProgress(false);
}

// ---- the cave

void MineCaveFrame::_settle() {
    constexpr float Frame = 0.05f, Overlap = 0.25f;
    _stop();
    Get(Cave)->setPositionX(0);
    const D_Control* miner = Get(Miner);
    // Lodes lie in the rock, which is at 0 now, so the miner's x serves for them. With the miner
    // at 100, 200 wide, and lodes 80 wide, the first lies at 280, the next at 312, the last at
    // 408.
    float x = miner->getPositionX() + miner->getContentSize().width - Overlap * Get(Lodes[0])->getContentSize().width;
    for (const char* lode : Lodes) {
        Get(lode)->setPositionX(x);
        Get(lode)->setOpacity(255);
        x += _stepLength();
    }
    _let(Stands);
    Get(Miner)->runAction(
        act::forever(act::sequence({act::delay(Frame), act::call(this, &MineCaveFrame::_nextPicture)})));
    // Also redraws the buttons and, for a reached goal, the glow that _stop has put out.
    SetEffectPlaying(false);
    _showProgress(false);
}

void MineCaveFrame::_stop() {
    for (const char* moving : {Cave, Miner}) Get(moving)->stopAllActions();
    for (const char* lode : Lodes) Get(lode)->stopAllActions();
    for (const char* lit : {Miner, Lodes[0], "#SpecView", Ring}) _stopUIEffect(lit, 1);
    EndFlights(m_flights);
}

float MineCaveFrame::_stepLength() { return 0.4f * Get(Lodes[0])->getContentSize().width; }

void MineCaveFrame::Server_RespMineCaveDig(const MSG_RESP_AC_MINECAVE_DIG* message) {
    enum { Blow = 505, Blows = 521, Crumbles = 519, AllCrumble = 520 };
    if (!CheckShow()) return;
    // _settle drops the first dig's remaining steps, which would read the m_dig of the second. It
    // also clears the playing flag, so it has to come before SetEffectPlaying(true).
    if (IsEffectPlaying()) _settle();  // both buttons were tapped before the first answer
    // Copied because _showFinds and _walk read it seconds later, when the message may be gone.
    m_dig = *message;
    SetEffectPlaying(true);
    const bool isTen = m_dig.digs == Ten;
    _let(Digs);
    _playUIEffect(isTen ? Blows : Blow, Miner);
    _playUIEffect(isTen ? AllCrumble : Crumbles, Lodes[0]);
    // Ten digs fade the five lodes by 1.8 seconds, a smaller number only the first by 1.1. Both
    // end before _walk at 2.5 seconds, which makes the lodes opaque again.
    for (const char* lode : std::span(Lodes).first(isTen ? std::size(Lodes) : 1))
        Get(lode)->runAction(act::sequence({act::delay(0.6f), act::fadeOut(isTen ? 1.2f : 0.5f)}));
    Get(Cave)->runAction(act::sequence({act::delay(1), act::call(this, &MineCaveFrame::_showFinds), act::delay(1.5f),
                                        act::call(this, &MineCaveFrame::_walk)}));
}

void MineCaveFrame::_showFinds() {
    constexpr int Boxes[] = {502, 522, 523}, Gap = 40;
    const D_Control* miner = Get(Miner);
    _flyRewards(FirstRewards(m_dig.rewards, m_dig.rewardCount),
                {miner->getPositionX() + miner->getContentSize().width, m_findsY}, Gap);
    _showProgress(true);
    for (int i = 0; i < int(std::size(Boxes)); ++i)
        if (m_dig.boxes[size_t(i)]) _throwBox(Boxes[i], i - 1);
}

// The new ore comes from the side to which the miner walks.
void MineCaveFrame::_walk() {
    constexpr int OfTen = 5;
    constexpr float SecondsOfPoint = 0.001f;
    // With lodes 200 wide a step is 80 points: one dig walks 80 in 0.08 seconds, ten digs walk 400
    // in 0.4.
    const float way = _stepLength() * float(m_dig.digs == Ten ? OfTen : std::min<int>(m_dig.digs, OfTen));
    for (const char* lode : Lodes) {
        // The lodes go right by the same way that the rock then goes left, so they end where they
        // stood on the screen. After one dig the first lode takes the place of the second.
        Get(lode)->setPositionX(Get(lode)->getPositionX() + way);
        Get(lode)->setOpacity(255);
    }
    _let(Walks);
    Get(Cave)->runAction(
        act::sequence({act::moveBy(way * SecondsOfPoint, Point(-way, 0)), act::call(this, &MineCaveFrame::_arrive)}));
}

// The rock repeats itself, so the miner never comes to its end.
void MineCaveFrame::_arrive() {
    D_Control* rock = Get(Cave);
    const float piece = std::max(std::abs(Get("#Bg1")->getPositionX() - Get("#Bg0")->getPositionX()), 1.f);
    // Whole pieces only, so the jump isn't seen: with pieces of 1000 and the rock at -2300, back
    // is 2000 and the rock goes to -300. The lodes lose the same 2000 to keep their place on the
    // screen.
    const float back = std::floor(-rock->getPositionX() / piece) * piece;
    rock->setPositionX(rock->getPositionX() + back);
    for (const char* lode : Lodes) Get(lode)->setPositionX(Get(lode)->getPositionX() - back);
    _let(Stands);
    SetEffectPlaying(false);
}

// ---- the miner

static constexpr std::pair<int, int> Pictures[] = {{0, 7}, {8, 17}, {18, 25}};  // the first and last of each movement

void MineCaveFrame::_let(E_Miner miner) {
    m_miner = miner;
    // One before the first, since _nextPicture counts up before it draws.
    m_picture = Pictures[miner].first - 1;
    _nextPicture();
}

void MineCaveFrame::_nextPicture() {
    if (++m_picture > Pictures[m_miner].second) {
        // Digging plays once, pictures 8 to 17, and goes over to standing; the other two movements
        // start again from their first picture.
        if (m_miner == Digs) m_miner = Stands;
        m_picture = Pictures[m_miner].first;
    }
    Image(Miner, "animation2/KuangGong/%d.png.pvr.ccz", m_picture);
}

// ---- rewards

void MineCaveFrame::_flyRewards(const std::vector<TypeResInfoBig>& rewards, Point from, int gap) {
    constexpr int Flies = 525;
    D_Control* place = Get("EffectModel");
    // Spreads the starts around `from`: three rewards with gap 40 get -40, 0 and 40, four get -80
    // to 40.
    const int middle = int(rewards.size()) / 2;
    for (int i = 0; i < int(rewards.size()); ++i) {
        place->setPosition(from + Point(GetFixedSize((i - middle) * gap), 0));
        m_flights.push_back(FlyToMail(Get("Effects"), place, rewards[size_t(i)],
                                      {.effect = Flies, .arrived = {this, &MineCaveFrame::_gleam}}));
    }
}

void MineCaveFrame::_gleam(int) {
    constexpr int Arrival = 526;
    // Kept with the flights so that _stop ends it too.
    m_flights.push_back(UIEffectPlayer::GetInstance()->PlayEffect(Arrival, Get("Effects"), nullptr, {}, 0,
                                                                  GameFrame::m_pThis->GetEmailCanvas()));
}

// A box jumps out of the rock, comes to rest, and flies to the letters.
void MineCaveFrame::_throwBox(int effect, int place) {
    UIEffectPlayer* effects = UIEffectPlayer::GetInstance();
    D_Control *screen = Get("Effects"), *mail = GameFrame::m_pThis->GetEmailCanvas();
    const int handle = effects->PlayEffect(effect, screen, nullptr, {}, 0, Get(Miner));
    Node* box = effects->getChild(handle);
    if (!box || !mail) return effects->StopEffect(handle, 1);
    m_flights.push_back(handle);
    // In a cave 1000 wide, place -1 rests 300 to the left of the start and 1 rests 300 to the
    // right, both shifted left by a further fixed size.
    const Point rest = box->getPosition() + Point(0.3f * float(place * Get(Cave)->_width()) - GetFixedSize(50), 0);
    // `before` is how far right of the resting point a jump lands: 300, 100, then 0, each jump
    // lower than the last.
    const auto jump = [&](float seconds, int before, int height) {
        return act::jumpTo(seconds, rest + Point(GetFixedSize(before), 0), float(height), 1);
    };
    const float size = box->getScale();
    box->setScale(0.2f * size);
    // The letters lie in another canvas, so their place goes through world coordinates into those
    // of Effects.
    box->runAction(act::sequence(
        {act::together({act::scaleTo(0.7f, size), jump(0.7f, 300, 100)}), jump(0.5f, 100, 50), jump(0.3f, 0, 20),
         act::delay(0.2f), act::together({act::moveTo(0.5f, screen->toNode(mail->toWorld({}))), act::scaleTo(0.5f, 0)}),
         act::call([=, this] {
             _gleam();
             // Taken out of the list so that a later _stop doesn't end a handle that is already
             // done.
             std::erase(m_flights, handle);
             effects->StopEffect(handle, 1);
         })}));
}
