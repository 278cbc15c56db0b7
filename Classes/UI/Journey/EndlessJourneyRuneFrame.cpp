/*
 * Shows the level of each rune and their sum, and lets the player buy an upgrade. _raise checks
 * the price and sends the request; JourneyRuneRaised then brings the number of the rune to
 * _playWave, which starts the effects. A timed action on the sum's label calls _refresh midway and
 * clears m_raised at the end. While m_raised is set, other events don't repaint the form.
 */
#include "Classes/UI/Journey/EndlessJourneyRuneFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EndlessRune.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Journey/EndlessJourneyResonanceFrame.h"
#include "Classes/UI/Journey/JourneyRunes.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr int Runes = 30;

static int dust() { return my<Player_TowerDefence>()->GetTDValueA(); }

// The price of the next level.
static int costAt(int total) {
    // Without a row for this total the first step's price applies, and an empty table gives 0.
    const T_EndlessRuneUp* step = StaticDB::GetEndlessRuneUpInfo(total, false);
    const auto& steps = StaticDB::GetEndlessResonance().steps;
    return step ? step->ItemNum : steps.empty() ? 0 : steps.front().ItemNum;
}

void EndlessJourneyRuneFrame::Open() {
    if (my<Player_Journey>()->GetEndlessRuneTotal()) Show(true);
}

void EndlessJourneyRuneFrame::_initUI() {
    constexpr int Rule = 182105;
    ForEach("#CanvasRune.Rune%d", 1, Runes, [](D_Canvas& cell, int rune) {
        // The icon comes from the row of level 1, so a rune that the player doesn't have yet gets
        // its picture too.
        if (const T_EndlessRune* info = StaticDB::GetEndlessRune(rune, 1))
            cell.Image("Icon", "icon/EndlessRune/" + info->Icon);
        cell.OnClick([rune](D_Control*) { ExplainRune(rune); });
    });
    Click("#CanvasResonance", [] { EndlessJourneyResonanceFrame::m_pThis->Show(true); });
    Click("#BtnUp", &EndlessJourneyRuneFrame::_raise);
    Click("#BtnTip", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Rule); });
}

void EndlessJourneyRuneFrame::_initData() {
    Listen(JourneyRuneRaised, &EndlessJourneyRuneFrame::_playWave);
    // While the effects run, a repaint would reset them and show the new level too early.
    // Otherwise _refresh also makes #BtnUp respond again after _raise has turned it off.
    Listen({JourneyChanged, SessionResumed}, [this] {  // the answer may be lost
        if (!m_raised) _refresh();
    });
    _refresh();
}

void EndlessJourneyRuneFrame::_doClose() {
    // The pending action uses this form and one of its icons, so it must not outlive the closing.
    // Once stopped it can't clear m_raised, which is why the next line does.
    Get("#LabelAllLv")->stopAllActions();
    m_raised = 0;
    FormBase2::_doClose();
}

void EndlessJourneyRuneFrame::_refresh() {
    const int total = my<Player_Journey>()->GetEndlessRuneTotal();
    const EndlessResonance& table = StaticDB::GetEndlessResonance();
    // The sum is full when each type has its highest level: 30 types with 10 levels, for example,
    // would need 300.
    const bool isFull = total >= table.TypeNum * table.LevelMax;
    ForEach("#CanvasRune.Rune%d", 1, Runes, [](D_Canvas& cell, int rune) {
        cell.Get("Icon")->ResetEffectTags({});
        cell.Text("Label", "Lv %d", my<Player_Journey>()->GetEndlessRuneLvById(rune));
    });
    Text("#LabelAllLv", "%d", total);
    _showResonance(total);
    Get("#BtnUp")->SetTouchEnable(true);
    Price("#BtnUp.LabelNum", costAt(total), dust());
    Visible({{"#BtnUp", !isFull}, {"#LabelTip", isFull}});
    Text("#CanvasRes.LabelNum", "%d", dust());
}

// The first step gives no bonus.
void EndlessJourneyRuneFrame::_showResonance(int total) {
    constexpr int None = 182131, Strengthens = 182106;
    const auto& steps = StaticDB::GetEndlessResonance().steps;
    const T_EndlessRuneUp* reached = StaticDB::GetEndlessRuneUpInfo(total, false);
    // The comparison is by address, so the lookup has to return a pointer into this same table.
    if (steps.size() < 2 || !reached || reached == &steps.front()) return TextId("#CanvasResonance.Label1", None);
    TextId("#CanvasResonance.Label1", Strengthens, reached->LvNum, reached->Attack);
}

void EndlessJourneyRuneFrame::_raise() {
    constexpr int TooLittle = 182109;
    if (Refuse(dust() < costAt(my<Player_Journey>()->GetEndlessRuneTotal()), TooLittle)) return;
    RequestGCSRuneUp();
    Get("#BtnUp")->SetTouchEnable(false);
}

// A light runs over all runes, and stays with the upgraded one.
void EndlessJourneyRuneFrame::_playWave(int raised) {
    constexpr int Left = 701, Middle = 700, Right = 696, Grown = 693, Sum = 695, InRow = 5;
    constexpr u16 Breath = 698;
    // There is no cell for such a number, so the effects are skipped and just the figures and the
    // button are renewed.
    if (raised < 1 || raised > Runes) return _refresh();
    m_raised = raised;
    ForEach("#CanvasRune.Rune%d", 1, Runes, [](D_Canvas& cell, int rune) {
        // Runes 1 to 5 are row 0, 6 to 10 row 1. Both rows get Left; from row 2 on Middle and
        // Right alternate, so rune 11 gets Middle and rune 16 Right.
        const int row = (rune - 1) / InRow;
        cell.PlayUIEffect(row < 2 ? Left : row % 2 ? Right : Middle);
    });
    D_Control *icon = Get(FormatText("#CanvasRune.Rune%d.Icon", {raised})), *sum = Get("#LabelAllLv");
    icon->PlayUIEffect(Grown);
    sum->PlayUIEffect(Sum);
    // The action of an earlier wave could otherwise clear m_raised in the middle of this one.
    sum->stopAllActions();
    sum->runAction(
        act::sequence({act::delay(0.8f), act::call([this] { _refresh(); }), act::delay(0.4f), act::call([this, icon] {
                           // Has to follow _refresh, which empties the effect tags of all icons.
                           icon->ResetEffectTags({Breath});
                           m_raised = 0;
                       })}));
}
