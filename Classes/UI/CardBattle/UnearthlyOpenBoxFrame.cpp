/*
 * Shows the contents of opened boxes one after another. ShowOpenBox queues each answer, and
 * _showNext takes the first one: the box rises, a timer lets the cards fly out one by one, and
 * then the exit button appears. m_phase is idle only before a box starts and after the player
 * leaves it, so an answer that comes in between waits for _exit. Actions, effects and the timer
 * outlast a box, so _initBox clears them before the next one.
 */
#include "Classes/UI/CardBattle/UnearthlyOpenBoxFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/CardBattle/CardCell.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Frame.h"

namespace act = engine::act;
using engine::Point;

// Lets the control turn and grow around its middle.
static Point centre(D_Control& control) {
    // The position is still that of the corner here: a control of 60 by 80 at (100, 40) gets its
    // middle at (130, 80). Call this once for each control, as a second call would add half the
    // size again.
    const Point middle = control.getPosition() + Point(control._width() / 2, control._height() / 2);
    control.setAnchor({0.5f, 0.5f});
    control.setIgnoreAnchor(false);
    control.setPosition(middle);
    return middle;
}

void UnearthlyOpenBoxFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    m_home = centre(*Get("Main.BoxCa"));
    m_slots.clear();
    // The places are noted before any card flies, because _flyCard moves the cells and _initBox
    // has to put them back.
    for (D_Canvas* cell : CanvasesIn(Get<D_Canvas>("Main.AllItem"))) m_slots.push_back({cell, centre(*cell)});
    Click("Main.ExitBtn", &UnearthlyOpenBoxFrame::_exit);
}

void UnearthlyOpenBoxFrame::_setText() { TextId("Main.ExitBtn.Label", Phrase::Ok); }

void UnearthlyOpenBoxFrame::_initData() { _initBox(); }

void UnearthlyOpenBoxFrame::Close(bool) {
    if (!IsShow()) return;
    _clearAllEffect();
    // The timer would otherwise go on calling this frame after it has closed.
    _stopTimer();
    m_phase = Phase_Idle;
    BaseFrame::Close(false);
    StepManager::m_pThis->checkStep(true);
}

// ---- the boxes, one after the other

void UnearthlyOpenBoxFrame::ShowOpenBox(const MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX& box) {
    m_waiting.push_back(box);
    // Idle while shown means that the window is just closing; the new box then takes it over.
    if (!IsShow() || m_phase == Phase_Idle) _showNext();
}

void UnearthlyOpenBoxFrame::_showNext() {
    // Copied, because pop_front destroys the queued message. The queue must not be empty here.
    const MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX box = m_waiting.front();
    m_waiting.pop_front();
    m_box = box.box;
    m_cards.clear();
    for (const UCCardInfo card : box.cards()) m_cards.push_back(card);
    // An open frame is only restarted; a closed one reaches _initBox through _initData.
    IsShow() ? _initBox() : BaseFrame::Show();
}

void UnearthlyOpenBoxFrame::_exit() {
    // Set before the closing animation, so that a box arriving meanwhile is shown at once.
    m_phase = Phase_Idle;
    if (!m_waiting.empty()) return _showNext();
    // A second tap would start the closing again; _initBox turns the button on for the next box.
    Get("Main.ExitBtn")->SetTouchEnable(false);
    _clearAllEffect();
    if (StepManager::m_pThis->IsGuide()) return Close(false);
    D_Control* window = Get("Main");
    window->stopAllActions();
    window->setScale(1);
    window->runAction(
        act::sequence({act::scaleTo(0.1f, 0.85f), act::scaleTo(0.1f, 1), act::call([this] { Close(false); })}));
}

// ---- the box rises

void UnearthlyOpenBoxFrame::_initBox() {
    constexpr int Opening = 353, Sound = 1041;
    m_phase = Phase_Flying;
    _clearAllEffect();
    _stopTimer();
    Get("Main")->stopAllActions();  // the window may have been closing
    Get("Main")->setScale(1);
    Visible({{"Main.BoxCa", true}, {"Main.ExitBtn", false}, {"Main.AllItem", false}});
    Get("Main.ExitBtn")->SetTouchEnable(true);
    for (const Slot& slot : m_slots) {
        slot.cell->stopAllActions();
        slot.cell->setPosition(slot.place);
        slot.cell->setVisible(false);
    }
    Image("Main.BoxCa.ImgBox", "ui/res/Unearthly/m_b%d.png", m_box);
    D_Control* box = Get("Main.BoxCa");
    box->stopAllActions();
    // The rise is relative to the current position, so without this each box would start higher
    // than the last.
    box->setPosition(m_home);
    box->setScale(1);
    _playUIEffect(Opening, box);
    AudioManager::m_pThis->PlayEffect(Sound, false);
    box->runAction(act::sequence(
        {act::delay(1), act::together({act::moveBy(0.28f, {0, GetFixedSize(100)}), act::scaleTo(0.28f, 0.8f)}),
         act::call([this] { _boxFlyEnd(); })}));
}

void UnearthlyOpenBoxFrame::_boxFlyEnd() {
    constexpr int Open = 38;
    constexpr float Interval = 0.2f;
    _playUIEffect(Open, "Main.BoxCa.ImgBox");
    Visible("Main.AllItem");
    m_next = 0;
    m_idle = 0;
    engine::Director::instance()->scheduler().schedule(this, {this, &UnearthlyOpenBoxFrame::_updateItemTimer},
                                                       Interval);
    // The first card flies at once instead of after the first interval.
    _updateItemTimer(0);
}

void UnearthlyOpenBoxFrame::_stopTimer() {
    engine::Director::instance()->scheduler().unschedule(this, {this, &UnearthlyOpenBoxFrame::_updateItemTimer});
}

// ---- the cards fly out

void UnearthlyOpenBoxFrame::_updateItemTimer(float) {
    constexpr int Rest = 2;  // ticks
    // One card leaves per tick, and cards beyond the number of cells are left out. With 3 cards
    // they start at 0, 0.2 and 0.4 seconds; the two resting ticks end at 0.8, after the last card
    // has landed at 0.62.
    if (m_next < std::min(m_cards.size(), m_slots.size())) return _flyCard(m_next++);
    if (++m_idle >= Rest) _flyAllItemsEnd();
}

// Up to four cards stand in a row, more in two rows of five.
void UnearthlyOpenBoxFrame::_flyCard(size_t n) {
    constexpr size_t PerRow = 5;
    constexpr float Seconds = 0.22f;
    constexpr int Landed = 1042;
    const T_UnearthlyCard* card = StaticDB::GetUnearthlyCardInfo(m_cards[n].card);
    // An unknown card uses up its tick and leaves its place empty.
    if (!card) return;
    const Slot& slot = m_slots[n];
    const D_Control* holder = Get("Main.AllItem");
    const int count = int(m_cards.size()), inRow = std::min<int>(count, PerRow), width = slot.cell->_width();
    // The free width is shared out evenly: 3 cards of 80 in a holder of 600 give gaps of (600 -
    // 240) / 4 = 90 and middles at 130, 300 and 470.
    const int gap = (holder->_width() - inRow * width) / (inRow + 1);
    const int start = gap + width / 2 + int(n % PerRow) * (gap + width);
    // Mirrors the row if IsArial() holds, so that the first card stands on the right.
    const float x = float(IsArial() ? holder->_width() - start : start);
    // Fewer than five cards stand halfway between the first and the last cell's height.
    const float y = count < int(PerRow) ? (m_slots.front().place.y + m_slots.back().place.y) / 2 : slot.place.y;

    auto& item = *slot.cell->Get<D_Canvas>("Item");
    CardCell::Fill(item, *card);
    for (const char* part : {"Bkg", "Icon"}) {
        item.Get(part)->setOpacity(0);
        item.Get(part)->runAction(act::fadeIn(Seconds));
    }
    slot.cell->setVisible(true);
    slot.cell->setRotation(-180);
    slot.cell->setScale(0.3f);
    // Each card starts small and upside down, just above the middle of the holder's top edge.
    slot.cell->setPosition(float(holder->_width() / 2), float(holder->_height()) + GetFixedSize(10));
    // Runs after this method has returned, so it holds copies of the cell pointer and the quality.
    const auto land = [cell = slot.cell, quality = card->Quality] {
        cell->setEffectTag(Tool_setItemEffectPlay(cell, quality + 1), 0);
        cell->setEffectTag(Tool_setItemEffectPlayEX(cell, quality + 1), 1);
        AudioManager::m_pThis->PlayEffect(Landed, false);
    };
    slot.cell->runAction(act::sequence(
        {act::together({act::rotateTo(Seconds, 0), act::moveTo(Seconds, {x, y}), act::scaleTo(Seconds, 1)}),
         act::call(land)}));
}

void UnearthlyOpenBoxFrame::_flyAllItemsEnd() {
    // Not idle yet: a further box still waits until the player leaves this one.
    m_phase = Phase_AllOut;
    _stopTimer();
    Visible("Main.ExitBtn");
    if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->checkStep(true);
}

void UnearthlyOpenBoxFrame::_clearAllEffect() {
    for (const char* path : {"Main.BoxCa", "Main.BoxCa.ImgBox"}) _stopUIEffect(path);
    for (const Slot& slot : m_slots) slot.cell->StopUIEffect();
}
