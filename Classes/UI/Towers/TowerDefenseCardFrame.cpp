/*
 * Presents cards from the box, all of which the player gets, so there is nothing to choose. Show
 * stores them, then _initData holds the battle and sends the cards one by one from the main
 * frame's box button to their places, where they turn over. Taps are ignored until the last card
 * is open; then one tap lets all cards fly off and closes the window. After a minute it closes by
 * itself. TowerDefenseMainFrame must exist, because its button is the starting point.
 */
#include "Classes/UI/Towers/TowerDefenseCardFrame.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr float Gap = 10, Minute = 60;

void TowerDefenseCardFrame::Show(const EffectCards& cards) {
    // Cards that arrive while the window is open are ignored, so those on display aren't replaced
    // in the middle of their flight.
    if (cards.empty() || IsShow()) return;
    m_cards = cards;
    m_cards.resize(std::min<size_t>(m_cards.size(), Slots));
    Show(false);
}

void TowerDefenseCardFrame::_initUI() { Click("#CanvasMain", &TowerDefenseCardFrame::_take, Audio_None); }

void TowerDefenseCardFrame::_initData() {
    constexpr int Flash = 527;  // the first of several effects, one for each number of cards
    Listen(SecondPassed, &TowerDefenseCardFrame::_wait);
    m_patience = Minute;
    m_isHeld = EndlessTowerInterface::Instance()->ShowUI(true);
    const int count = int(m_cards.size());
    Get("#CanvasMain")->PlayUIEffect(Flash + count, 0, nullptr, {}, 0, TowerDefenseMainFrame::m_pThis->Get("#BtnBox"));
    auto* row = Get<D_Canvas>("#CanvasList");
    const Size card = Get("#CanvasCard0")->getContentSize();
    // No gap follows the last card: three cards 100 wide take 3 * 110 - 10 = 320.
    row->setContentSize({float(count) * (card.width + Gap) - Gap, row->getContentSize().height});
    row->Center();
    // Blocks _take until the last card clears it.
    SetEffectPlaying(true);
    ForEach("#CanvasCard%d", 0, Slots - 1, [&](D_Canvas& slot, int i) {
        slot.setVisible(i < count);
        slot.stopAllActions();
        if (i < count) _deal(slot, i);
    });
}

// The cards come out of the box's button, one after the other.
void TowerDefenseCardFrame::_deal(D_Canvas& slot, int place) {
    constexpr int Glow = 491;
    D_Control* box = TowerDefenseMainFrame::m_pThis->Get("#BtnBox");
    const Size size = slot.getContentSize();
    const auto scale = float(slot.GetScaleFixed());
    slot.Visible({{"Canvasback", true}, {"CanvasFront", false}});
    slot.SetTouchEnable(false);  // a tap on any card counts for the whole screen
    // The middle of the button is converted to world coordinates and back into those of the row,
    // because the two have different parents.
    slot.setPosition(
        slot.getParent()->toNode(box->toWorld({box->getContentSize().width / 2, box->getContentSize().height / 2})));
    slot.setScale(0);
    slot.SetRecursiveCascadeOpacityEnabled(true);
    slot.setOpacity(0);
    const auto opened = [this, &slot, place] {
        slot.PlayUIEffect(Glow + int(m_cards.size()));
        if (place + 1 == int(m_cards.size())) SetEffectPlaying(false);
    };
    // Each card starts 0.2 seconds after the one before it and takes 0.7 seconds to fly, pause and
    // turn. With three cards the last starts at 0.6 and is open at 1.3 seconds.
    slot.runAction(
        act::sequence({act::delay(float(place + 1) * 0.2f),
                       act::together({act::scaleTo(0.2f, scale),
                                      act::moveTo(0.2f, {float(place) * (size.width + Gap), 0}), act::fadeIn(0.2f)}),
                       act::delay(0.1f), act::scaleTo(0.2f, 0, scale),
                       act::call([this, &slot, place] { TurnTowerCard(slot, m_cards[size_t(place)]); }),
                       act::scaleTo(0.2f, scale), act::call(opened)}));
}

void TowerDefenseCardFrame::_take() {
    if (IsEffectPlaying()) return;
    PlayClickSound();
    ForEach("#CanvasCard%d", 0, int(m_cards.size()) - 1, [](D_Canvas& slot, int) { FlyTowerCard(slot); });
    Close(true);
}

void TowerDefenseCardFrame::_wait(float seconds) {
    m_patience -= seconds;
    // Closes without the cards' flight, so that the battle isn't held for ever if nobody taps.
    if (m_patience <= 0) Close(true);
}

void TowerDefenseCardFrame::_doClose() {
    FormBase2::_doClose();
    // Cleared here as well, because a window closed early may not reach the last card's final
    // step.
    SetEffectPlaying(false);
    // The flag is cleared as it is read, so the battle is let go once for each hold.
    if (std::exchange(m_isHeld, false)) EndlessTowerInterface::Instance()->ShowUI(false);
}
