/*
 * Sends a request for ten dice whenever a scheduler tick finds the countdown run out, and adds
 * what each answer brings to running totals. Opening the window clears the totals and starts the
 * clock; closing it stops the clock. The clock and the answer are linked through
 * MonopolyMainFrame, whose IsRolling holds back the next request while a roll is awaited.
 */
#include "Classes/UI/Event/Monopoly/MonopolyQuickShakeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "engine/Director.h"

constexpr int DiceAtOnce = 10, FirstKind = 32, Kinds = 4;
constexpr const char *Items = "CanvasMain.Canvas", *Attributes = "CanvasMain.Canvas1";

static const MSG_RESP_AC_MONOPOLY_INFO& info() { return Player_Monopoly::m_pThis->GetMonopolyInfo(); }

void MonopolyQuickShakeFrame::_initUI() {
    auto& attributes = *Get<D_Canvas>(Attributes);
    BindBonuses(attributes, BoardBonuses);
    // The heroes' bonuses take the places after the board's, so their first number is the count of
    // board bonuses plus one.
    BindBonuses(attributes, HeroBonuses, int(std::size(BoardBonuses)) + 1);
    ForEach("CanvasMain.Canvas.ItemNewCanvas%d", 1, Kinds + 1,
            [](D_Canvas& cell, int) { ItemIn(cell).SetRes(u16(cell.getTag())); });
    Click("#BtnShake", &MonopolyQuickShakeFrame::_pause);
}

void MonopolyQuickShakeFrame::_initData() {
    constexpr int Pause = 192551;
    m_items.clear();
    m_bonuses.clear();
    m_heroBonuses.clear();
    m_rounds = 0;
    m_isPaused = false;
    TextId("#BtnShake.Label2", Pause);
    Listen(MonopolyChanged, &MonopolyQuickShakeFrame::_endOnLastDay);
    _refresh();
    _startTimer();
}

void MonopolyQuickShakeFrame::Close(bool animated) {
    _stopTimer();
    FormBase2::Close(animated);
}

// ---- clock of the rolls

void MonopolyQuickShakeFrame::_startTimer() {
    constexpr float First = 1, Interval = 0.6f;
    // A running timer is removed first, so a restart never leaves two schedules.
    _stopTimer();
    m_countdown = First;
    engine::Director::instance()->scheduler().schedule(this, {this, &MonopolyQuickShakeFrame::_updateTimer}, Interval);
}

void MonopolyQuickShakeFrame::_stopTimer() {
    engine::Director::instance()->scheduler().unschedule(this, {this, &MonopolyQuickShakeFrame::_updateTimer});
}

// The countdown starts at 1, so with ticks of 0.6 s the first leaves 0.4 and the second, at -0.2,
// rolls. A hidden window or fewer than ten dice stops the timer, and then only _startTimer gets it
// going again.
void MonopolyQuickShakeFrame::_updateTimer(float seconds) {
    constexpr float Next = 3;
    if (IsShow() && (m_countdown -= seconds) >= 0) return;
    if (_endOnLastDay()) return;
    if (!IsShow() || info().dice < DiceAtOnce) return _stopTimer();
    // The countdown stays below zero here, so the next tick tries again at once.
    if (MonopolyMainFrame::m_pThis->IsRolling()) return;  // the last answer is late
    MonopolyMainFrame::m_pThis->AwaitRoll();
    RequestAcMonopolyShakeDice(Roll_Ten);
    m_countdown = Next;
}

bool MonopolyQuickShakeFrame::_endOnLastDay() {
    const bool ends = IsShow() && Player_Monopoly::m_pThis->IsLastDay();
    if (ends) FrameManager::m_pThis->EndScreen(this);
    return ends;
}

void MonopolyQuickShakeFrame::_pause() {
    enum { RollOn = 192550, Pause };
    m_isPaused = !m_isPaused;
    m_isPaused ? _stopTimer() : _startTimer();
    TextId("#BtnShake.Label2", m_isPaused ? RollOn : Pause);
}

// ---- rewards

void MonopolyQuickShakeFrame::Server_RespAcMonopolyShakeDice(const MSG_RESP_MONOPOLY_ROLL& roll) {
    constexpr int Shine = 602;
    // A refused roll, with a result other than zero, adds nothing to the totals.
    if (!IsShow() || roll.result) return;
    for (const MonopolyItem item : roll.items()) AddTo(m_items[item.kind], item.amount);
    m_rounds += roll.rounds10;
    AddBonuses(m_bonuses, roll.bonuses());
    if (!StaticDB::GetMonopolyConfig().Hero.empty()) AddBonuses(m_heroBonuses, roll.heroBonuses());
    _refresh();
    for (const char* part : {Items, Attributes}) {
        _stopUIEffect(part);
        _playUIEffect(Shine, part);
    }
}

void MonopolyQuickShakeFrame::_refresh() {
    // Cells 1 to 4 show the amounts of kinds 32 to 35, as cell 1 gives 32 + 1 - 1. Cell 5 lies
    // beyond Kinds and shows the rounds.
    ForEach("CanvasMain.Canvas.ItemNewCanvas%d", 1, Kinds + 1, [this](D_Canvas& cell, int n) {
        const int amount = n > Kinds ? m_rounds : ValueOf(m_items, FirstKind + n - 1);
        ItemIn(cell).Refresh(amount, -1, true);
    });
    auto& attributes = *Get<D_Canvas>(Attributes);
    ShowBonuses(attributes, BoardBonuses, m_bonuses);
    ShowBonuses(attributes, HeroBonuses, m_heroBonuses, int(std::size(BoardBonuses)) + 1);
    TextId("CanvasMain.Label4", Phrase::Left, int(info().dice));
}
