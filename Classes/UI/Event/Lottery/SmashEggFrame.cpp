/*
 * Takes a smash from the click on an egg to the prize's flight to the mailbox. The click checks
 * the coins, locks the eggs and sends the request; the answer updates the shared event info and
 * the coins and fills m_won, then the egg breaks and the prizes fly. m_egg and m_look keep what is
 * being smashed, because the info by then describes the next eggs. When the flight arrives, or
 * can't start, the eggs are set up anew and unlocked. Telling the prizes empties m_won, so closing
 * or reloading halfway neither loses nor repeats them.
 */
#include "Classes/UI/Event/Lottery/SmashEggFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Player/RewardName.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/ActivityExSmashEggSubFrame.h"
#include "Classes/UI/Event/Lottery/CoinPurse.h"
#include "Classes/UI/Event/Lottery/SmashEggRewardFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr int Eggs = 3;

static MSG_RESP_AC_TAG_SMASHEGG_INFO& info() { return ActivityExSmashEggSubFrame::m_pThis->GetInfo(); }
static std::string pathOf(int egg) { return FormatText("FormCanvas.EggCanvas_%d", {egg}); }

LotteryFrame::Told SmashEggFrame::_event() const { return {info().activity, info().state}; }

void SmashEggFrame::_initUI() {
    Click("CanvasCoin.ImgAdd", [this] { OpenCoinPurse(this); });
    Click("CanvasReward", [this] { SmashEggRewardFrame::m_pThis->Show(m_prizes.Rewards()); });
    for (int egg = 1; egg <= Eggs; ++egg) {
        Click(pathOf(egg), [this, egg] { _smash(egg); });
        // The anchor is the point that the picture turns round when it wobbles.
        Get(pathOf(egg) + ".Img")->setAnchor({0.5f, 0.4f});
    }
    HideLeftovers({"#CanvasModel"});
}

void SmashEggFrame::_setText() {
    WriteTexts(*this, {{"CanvasCoin.LabelNum_2", 1915}, {"CanvasReward.Label", Phrase::WhatThereIsToWin}});
}

void SmashEggFrame::_initData() {
    Listen(SessionResumed, [this] {  // the answer may be lost, unless the request is still to go
        constexpr u16 Smash = 6080;
        if (NetMessage::Instance()->IsQueued(Smash)) return;
        _setTouchable(false);  // until the state is there, which would end a new smash
        _askAnew();
    });
    Reflash();
}

void SmashEggFrame::Close(bool animated) {
    _tellPrizes();  // of a smash that ends here
    LotteryFrame::Close(animated);
}

// The prizes are told before the check for a hidden screen, because _play comes here when there is
// nothing to play on.
void SmashEggFrame::Reflash() {
    _tellPrizes();
    if (!IsShow()) return;
    EndFlights(m_flights);
    _showNumbers();
    _showEggs();
}

void SmashEggFrame::_showNumbers() {
    constexpr int UntilGolden = 1910;
    if (!IsShow()) return;
    auto& coins = *Get<D_Canvas>("CanvasCoin");
    coins.Text("Num_1", "%d", ActivityExNewFrame::m_pThis->GetCoins());
    // Each control takes its place from the one before it, so the texts are set first and the
    // calls follow the row.
    PlaceAfter(coins.Get("Img_1"), coins.Get("Num_1"), 2);
    PlaceAfter(coins.Get("Num_1"), coins.Get("ImgAdd"), 5);
    coins.Text("Num_2", "%d", int(info().price));
    PlaceAfter(coins.Get("LabelNum_2"), coins.Get("Img_2"), 2);
    PlaceAfter(coins.Get("Img_2"), coins.Get("Num_2"), 2);
    Visible("FormCanvas.LabelTip_2", info().untilGolden);
    TextId("FormCanvas.LabelTip_2", UntilGolden, int(info().untilGolden));
}

// ---- the eggs

static void wobble(D_Control& egg) {
    const float before = float(randomBetweenInt(3, 10)) / 10, after = float(randomBetweenInt(5, 12)) / 10;
    // A wobble that is stopped halfway leaves the egg tilted, and rotateBy would build on that,
    // hence the reset to 0. The four turns add up to nothing (-20 + 35 - 30 + 15 = 0), so the egg
    // doesn't drift however long it wobbles. Stopping the actions also cancels a _break that is
    // still waiting on this picture.
    egg.stopAllActions();
    egg.setRotation(0);
    egg.runAction(
        act::forever(act::sequence({act::delay(before), act::rotateBy(0.12f, -20), act::rotateBy(0.08f, 35),
                                    act::rotateBy(0.06f, -30), act::rotateBy(0.03f, 15), act::delay(after)})));
}

// Makes the eggs whole and unlocks them. It drops m_won without a message, so Reflash calls
// _tellPrizes first. The unused argument lets it serve as the callback of a flight.
void SmashEggFrame::_showEggs(int) {
    if (!IsShow()) return;
    m_egg = 0;
    m_won.clear();
    m_look = info().look;
    const bool isGolden = m_look == Egg_Golden;
    for (int n = 1; n <= Eggs; ++n) {
        auto& egg = *Get<D_Canvas>(pathOf(n));
        egg.Image("Img", isGolden ? "ui/res/SmashEgg/egg_1_1.png" : "ui/res/SmashEgg/egg_2_1.png");
        egg.Visible({{"Img", true}, {"Img_1", false}, {"Tag", isGolden}});
        egg.Get("Img_1")->stopAllActions();
        _stopUIEffect(egg.Get("Effect"), true);
        wobble(*egg.Get("Img"));
    }
    _setTouchable(true);
}

void SmashEggFrame::_setTouchable(bool touchable) {
    for (int egg = 1; egg <= Eggs; ++egg) Get(pathOf(egg))->SetTouchEnable(touchable);
}

void SmashEggFrame::_smash(int egg) {
    const int price = info().price;
    // A price of 0 is refused as well, so nothing is sent while the price is missing. At a price
    // of 20, 19 coins are refused and 20 are enough.
    if (Refuse(!price || ActivityExNewFrame::m_pThis->GetCoins() < price, Phrase::TooFewCoins)) return;
    m_egg = egg;
    _setTouchable(false);
    RequestAcSmashEggBegin(info().activity);
}

// ---- the prize

void SmashEggFrame::Server_RespAcSmashEggBegin(const MSG_RESP_AC_SMASHEGG_BEGIN* message) {
    enum { Over = 1, Changed, TooFewCoins, NoRoom };
    if (message->result == Over || message->result == Changed) Close(false);
    ToastFor(message->result, {{TooFewCoins, Phrase::TooFewCoins}, {NoRoom, Phrase::MailboxFull}});
    // A refusal leads through _showEggs, which forgets the chosen egg and unlocks all three if the
    // screen is still open.
    if (message->result) {
        _showNumbers();
        return _showEggs();
    }
    NC::Notify(EventNewsTold, u8(message->activity), u8(message->isSeen));
    auto& event = info();
    // An answer for another event has told its news above, but must not change the info or coins
    // shown here.
    if (message->activity != event.activity) return;
    event.smashed = message->smashed;
    event.untilGolden = message->untilGolden;
    event.look = message->look;
    event.isSeen = message->isSeen;
    ActivityExNewFrame::m_pThis->SetCoins(message->coins);
    for (const EventReward reward : message->rewards()) m_won.push_back(reward.Reward());
    _showNumbers();
    _play();
}

void SmashEggFrame::_play() {
    enum { SmashesPlain = 184, SmashesGolden };
    constexpr float Breaks = 0.36f;
    // If the screen was closed or the eggs were set up anew in the meantime, there is no egg to
    // break.
    if (!IsShow() || !m_egg) return Reflash();  // which tells the prizes
    Get(pathOf(m_egg) + ".Img")
        ->runAction(act::sequence({act::delay(Breaks), act::call(this, &SmashEggFrame::_break)}));
    const int effect = m_look == Egg_Golden ? SmashesGolden : SmashesPlain;
    // A negative result means that no effect runs and so no callback will come; without the direct
    // call the eggs would stay locked.
    if (_playUIEffect(effect, pathOf(m_egg) + ".Effect", 0, nullptr, {this, &SmashEggFrame::_flyPrizes}) < 0)
        _flyPrizes(0);
}

void SmashEggFrame::_break() {
    auto& egg = *Get<D_Canvas>(pathOf(m_egg));
    egg.Image("Img_1", m_look == Egg_Golden ? "ui/res/SmashEgg/egg_1_2.png" : "ui/res/SmashEgg/egg_2_2.png");
    egg.Visible({{"Img", false}, {"Img_1", true}});
}

void SmashEggFrame::_flyPrizes(int) {
    if (!IsShow() || !m_egg || m_won.empty()) return _showEggs();
    std::vector<Mailed> mailed;
    // The list is copied before _tellPrizes empties m_won.
    for (const TypeResInfoBig& prize : m_won) mailed.push_back({Get(pathOf(m_egg) + ".Effect"), prize});
    _tellPrizes();
    m_flights = FlyToMail(Get("FormCanvas"), mailed, {.size = 0.2f, .arrived = {this, &SmashEggFrame::_showEggs}});
    if (m_flights.empty()) _showEggs();
}

void SmashEggFrame::_tellPrizes() {
    constexpr int Held = 919745;
    std::string names;
    // The exchange empties m_won before the message is built, so a second call finds nothing to
    // tell. Two prizes read like "A x1, B x2".
    for (const TypeResInfoBig& prize : std::exchange(m_won, {}))
        names += FormatText("%s%s x%d", {names.empty() ? "" : ", ", GetRewardName(prize), prize.amount});
    if (!names.empty()) MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Held), {names}));
}
