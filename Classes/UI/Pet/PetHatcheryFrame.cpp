/*
 * Runs the hatchery: the places where eggs wait, hatch or lie ready, and below them the player's
 * stock of eggs by kind. The state belongs to Player_Pet; this code draws it and sends the
 * player's wishes on. Refresh redraws the whole window after a change, while Update keeps the
 * countdown running and now and then lets an egg from the stock breathe. A tap opens a hatched
 * egg, shows details of another, or leads to the capsules if the stock has none of that kind.
 */
#include "Classes/UI/Pet/PetHatcheryFrame.h"

#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Pet/PetReveal.h"
#include "Classes/UI/Pet/Pet_GashaponFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

constexpr int VideoPlacement = 12;

// Slots count from 0 in the code and from 1 in the layout.
D_Canvas& PetHatcheryFrame::_slot(int slot) {
    return *Get<D_Canvas>(FormatText("HeroMainCanvs.ItemCanvas%d", {slot + 1}));
}

void PetHatcheryFrame::Show() {
    FormBase::Show();
    if (GetRoot()) ShowPetReveal(*this, "#BottomCanvs.Chick");
}

void PetHatcheryFrame::_initUI() {
    for (int slot = 0; slot < Slots; ++slot) {
        _slot(slot).Get("EggCanvas")->setAnchor({0.5f, 0.12f});  // it rocks on its foot
        _slot(slot).Click("EggCanvas", [this, slot] { _eggClickEvt(slot); });
        _slot(slot).Click("SpeedBtn", [this, slot] { _speedClickEvt(slot); });
    }
    Get<D_Canvas>("#BottomCanvs")->ForEach("Type_%d", 1, Player_Pet::EggKinds, [this](D_Canvas& egg, int kind) {
        egg.OnClick([this, kind](D_Control*) { _eggTypeClickEvt(kind); });
        egg.Image("EggImg", Player_Pet::GetPetEggResourse(kind));
    });
    Click("#BottomCanvs.NewEggBtn", [this] { _openCapsules(); });
    BindPetReveal(*this, "#BottomCanvs.Chick");
    _initPopUI();
}

void PetHatcheryFrame::_setText() {
    constexpr int Title = 113003, Waits = 113014, NewEgg = 113002;
    SetTitle(GetTextInfo(Title));
    WriteTexts(*this, {{"CanvasPopNew.TitleLabel", Title}});
    for (int slot = 0; slot < Slots; ++slot) _slot(slot).TextId("WaitLabel", Waits);
    TextId("#BottomCanvs.NewEggBtn.Label", NewEgg);
}

void PetHatcheryFrame::_initData() {
    Listen(SessionResumed, [] { RequestPetEggHatchInfo(); });  // an answer may have been lost
    // The window is drawn at once with what is known; the request goes out if the hatch data isn't
    // ready yet.
    if (!Player_Pet::m_pThis->IsHatchReady()) RequestPetEggHatchInfo();
    VideoLoadingFrame::Offer(VideoPlacement);
    Refresh();
}

void PetHatcheryFrame::Refresh() {
    if (!IsShow()) return;
    // The pop-up may describe an egg whose state has just changed, so it doesn't outlive a
    // refresh.
    _hidePopHatchInfo();
    m_breathTime = float(3 + rand() % 4);
    for (int slot = 0; slot < Slots; ++slot) _updateHatchSlot(slot);
    _updateHatcheryingTime();
    _updateEggUI();
}

void PetHatcheryFrame::_closeClickEvt(D_Control* control) {
    for (int slot = 0; slot < Slots; ++slot) _slot(slot).Get("EggCanvas")->StopUIEffect();
    FormBase::_closeClickEvt(control);
}

void PetHatcheryFrame::Update(float seconds) {
    if (!IsShow()) return;
    _updateHatcheryingTime();
    _updatePopInfoTime();
    _updateEggBreathingTime(seconds);
}

// ---- places

void PetHatcheryFrame::_updateHatchSlot(int slot) {
    const E_PetHatchSlot state = Player_Pet::m_pThis->GetHatchSlotStatus(slot);
    const bool isHatching = state == HatchSlot_Hatching, isWaiting = state == HatchSlot_Waiting;
    D_Canvas& place = _slot(slot);
    place.Visible({{"Base2Img", isWaiting},
                   {"Base3Img", isHatching},
                   {"TimeCanvas", isHatching},
                   {"SpeedBtn", isHatching},
                   {"WaitLabel", isWaiting},
                   {"EggCanvas", state != HatchSlot_Empty}});
    auto* egg = place.Get<D_Canvas>("EggCanvas");
    // Also restores the touch that _eggClickEvt took away when it asked for the egg to be opened.
    egg->SetTouchEnable(state != HatchSlot_Empty);
    egg->Visible({{"LightImg", isHatching}, {"GrayImg", isWaiting}});
    if (state != HatchSlot_Empty)
        egg->Image("EggImg", Player_Pet::GetPetEggResourse(Player_Pet::m_pThis->GetHatchInfo().slots[slot]));
    // Returns before the lines that still the egg, so a rocking egg and its light go on
    // undisturbed through a refresh.
    if (state == HatchSlot_Hatched) return _playEggCompleteEffect(slot);
    // This place may have held a hatched egg before, so its rocking, tilt and light must not pass
    // to the next one.
    egg->stopAllActions();
    egg->setRotation(0);
    egg->StopUIEffect();
}

void PetHatcheryFrame::_updateHatcheryingTime() {
    const Player_Pet& pets = *Player_Pet::m_pThis.get();
    const int slot = pets.GetHatchInfo().hatching;
    // The range is tested before the slot is used; an index outside it means that there is no
    // countdown to show.
    if (slot < 0 || slot >= Slots || pets.GetHatchSlotStatus(slot) != HatchSlot_Hatching) return;
    const int seconds = int(pets.GetHatchLeft());
    _slot(slot).Text("TimeCanvas.NumLabel", FormateDateTime(seconds, true));
    // The price is worked out anew from the seconds left, so it follows the countdown.
    _slot(slot).Price("SpeedBtn.NumLabel", Player_Pet::GetHatchPrice(seconds), GetMainPlayer()->GetCredit());
}

// A hatched egg rocks, and light comes out of it.
void PetHatcheryFrame::_playEggCompleteEffect(int slot) {
    constexpr u16 Light = 126;
    constexpr int Rocking = 1000;
    using namespace engine::act;
    auto* egg = _slot(slot).Get<D_Canvas>("EggCanvas");
    // Refreshes may come often. While the egg rocks, or once its light is on, nothing is started a
    // second time.
    if (egg->getActionByTag(Rocking) || egg->getEffectTag(0) >= 0) return;
    // The random wait of 0.2 to 0.7 seconds keeps several hatched eggs from rocking in step.
    std::vector<engine::IntervalAction*> steps{delay(0.2f + 0.1f * float(rand() % 6)),
                                               call([egg] { egg->PlayUIEffect(Light); })};
    // Three swings that die away: to one side, across to the other in twice the time, and back
    // upright. With 0.16 seconds per swing the rocking lasts 0.48.
    for (float lean : {20.f, 8.f, 3.2f})
        for (const auto& [seconds, degrees] : {std::pair(0.04f, -lean), {0.08f, lean}, {0.04f, 0.f}})
            steps.push_back(rotateTo(seconds, degrees));
    egg->runAction(sequence(steps))->setTag(Rocking);
}

void PetHatcheryFrame::_eggClickEvt(int slot) {
    const E_PetHatchSlot state = Player_Pet::m_pThis->GetHatchSlotStatus(slot);
    if (state == HatchSlot_Empty) return;
    if (state != HatchSlot_Hatched) return _showPopHatchInfo(slot, Player_Pet::m_pThis->GetHatchInfo().slots[slot]);
    // Prevents a second request for the same egg until _updateHatchSlot draws the place again.
    _slot(slot).Get("EggCanvas")->SetTouchEnable(false);
    Player_Pet::m_pThis->MyRequestPetOpenEgg(slot, 0, PetOpen_Hatched);
}

void PetHatcheryFrame::_speedClickEvt(int slot) {
    const int price = Player_Pet::GetHatchPrice(int(Player_Pet::m_pThis->GetHatchLeft()));
    // At a price of 0 there is nothing to pay for, and the tap does nothing.
    if (price > 0)
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_OpenPetEgg, {slot, 0, PetOpen_Credit}, this);
}

// ---- eggs without a place

void PetHatcheryFrame::RespUpdatePetEggInfo() {
    // Only the stock is redrawn, so an open pop-up and the places stay as they are.
    if (IsShow()) _updateEggUI();
}

void PetHatcheryFrame::_updateEggUI() {
    Get<D_Canvas>("#BottomCanvs")->ForEach("Type_%d", 1, Player_Pet::EggKinds, [](D_Canvas& egg, int kind) {
        const int count = Player_Pet::m_pThis->GetPetEggNum(kind);
        egg.Text("NumLabel", "x%d", count);
        egg.Grey("EggImg", !count);
        egg.Visible("AddImg", !count);
    });
}

// Every few seconds one of the waiting eggs breathes.
void PetHatcheryFrame::_updateEggBreathingTime(float seconds) {
    using namespace engine::act;
    // Counts down by the time passed; a new wait of 3 to 6 whole seconds is set even if the stock
    // is empty.
    if ((m_breathTime -= seconds) > 0) return;
    m_breathTime = float(3 + rand() % 4);
    std::vector<int> kinds;
    for (int kind = 1; kind <= Player_Pet::EggKinds; ++kind)
        if (Player_Pet::m_pThis->GetPetEggNum(kind)) kinds.push_back(kind);
    if (kinds.empty()) return;
    // The fresh waiting time also serves as the random pick: with kinds 1, 2 and 4 in stock and a
    // wait of 5, 5 % 3 = 2 picks kind 4.
    D_Control* egg = Get(FormatText("#BottomCanvs.Type_%d.EggImg", {kinds[size_t(m_breathTime) % kinds.size()]}));
    egg->stopAllActions();
    // The last breath may have been cut short at another size, so the next starts from the normal
    // one.
    egg->setScale(1);
    egg->setAnchor({0.5f, 0.3f});
    std::vector<engine::IntervalAction*> steps;
    // The depth shrinks from 0.12 over 0.072 and 0.043 to 0.026, which makes four breaths. In each
    // the egg grows tall and narrow, then half as strongly wide and flat, with the normal size
    // after both.
    for (float depth = 0.12f; depth > 0.02f; depth *= 0.6f)
        for (const auto& [x, y] :
             {std::pair(1 / (1 + depth), 1 + depth), {1.f, 1.f}, {1 + depth / 2, 1 / (1 + depth / 2)}, {1.f, 1.f}})
            steps.push_back(scaleTo(0.03f, x, y));
    egg->runAction(sequence(steps));
}

void PetHatcheryFrame::_eggTypeClickEvt(int kind) {
    // An egg from the stock has no place yet, so NoSlot is passed instead of a slot.
    Player_Pet::m_pThis->GetPetEggNum(kind) ? _showPopHatchInfo(NoSlot, kind) : _openCapsules();
}

void PetHatcheryFrame::_openCapsules() {
    Close(false);
    Pet_GashaponFrame::m_pThis->Show();
}
