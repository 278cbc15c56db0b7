/*
 * Runs the use of an item on the dragon board, from the check of the stock to the effects that
 * follow the answer. _openItem shows a tip, UstItemRefresh then turns the board into a chooser,
 * and taps arrive in _touchBox. A trap or grass is requested at the first tap, while a portal
 * gathers two cells through _choose and waits for _swapChosen. m_isPending holds back taps from
 * the request until ClearRequest. The cells kept in m_first, m_second and m_trapped tell
 * PlayAnimations where to play.
 */
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirItemUseTip.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirItemUseTip2.h"
#include "Classes/UI/Event/MiniGame/FlyingSparks.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

enum : int { NoneLeft = 175060, EnoughForToday = 34937, NobodyToChoose = 42021, OnlyOneIsLeft = 175079 };
constexpr int Nobody = -1;

// A cell goes out as row and column. On a board with a side of 4, cell 6 would be sent as 1 and 2.
// Operations on a single dragon leave other at 0, which is sent as 0 and 0.
static void operate(int operation, int cell, int other = 0) {
    constexpr int Side = DragonBoard::Side;
    RequestEvolutionGameOperate(operation, cell / Side, cell % Side, other / Side, other % Side);
}

void VazeriVizuruvirFrame::_openItem(int item) {
    if (Refuse(!DragonItemsHeld(item), NoneLeft)) return;
    // Liquid is not used on a dragon, so it goes to its own tip before the board is counted.
    if (item == Dragons_Liquid) return VazeriVizuruvirItemUseTip2::m_pThis->Show(item);
    // A trap or a portal needs at least two dragons on the board; grass is let through without
    // that count.
    if (!Refuse(item != Dragons_Grass && DragonBoard::CountOf(m_shown) < 2, NobodyToChoose))
        VazeriVizuruvirItemUseTip::m_pThis->Show(item);
}

// ---- while an item is used, a tap chooses a dragon

void VazeriVizuruvirFrame::UstItemRefresh(int item) {
    if (!IsShow()) return;
    // Must be set before the calls below, because _useViewVisble and _markCells both read it.
    m_item = item;
    // Zero only forgets the item and leaves the view as it stands; _leaveItem is the way back to
    // the normal view.
    if (!item) return;
    for (int n = 0; n < 4; ++n)
        Visible(FormatText("#CanvasUseMian.CanvasItem.Canvas%d", {n}), item == Dragons_FirstItem + n);
    _useViewVisble(true);
    _markCells();
}

void VazeriVizuruvirFrame::_useViewVisble(bool visible) {
    Visible({{"#ImgShade", visible},
             {"#CanvasUseMian.CanvasItem", visible},
             {"#CanvasUseMian.BtnCancel", visible},
             {"#CanvasUseMian.BtnUse", visible && m_item == Dragons_Portal}});
    // The item box and the achievement list rest while a dragon is being chosen, and the box also
    // stays closed on the last day.
    Get("#CanvasUseMian.CanvasBox")->SetTouchEnable(!visible && !IsDragonsLastDay());
    m_achievements.GetListBox()->SetEnabled(!visible);
}

void VazeriVizuruvirFrame::_leaveItem() {
    // Cleared first: the marks and touches set by _markCells all depend on an item, so the call
    // below takes them off every cell.
    m_item = 0;
    m_first = m_second = m_trapped = Nobody;
    _useViewVisble(false);
    _markCells();
}

void VazeriVizuruvirFrame::_markCells() {
    const EvolutionSettings& settings = StaticDB::GetDragonSettings();
    // A chosen cell may have become empty since the tap. Dropping it here keeps the use button
    // from being enabled for a dragon that is gone.
    for (int* chosen : {&m_first, &m_second})
        if (*chosen != Nobody && !m_shown[size_t(*chosen)]) *chosen = Nobody;
    for (int i = 0; i < DragonBoard::Cells; ++i) {
        D_Canvas& cell = *m_cells[size_t(i)];
        const int level = m_shown[size_t(i)];
        // Level 0 means an empty cell, which takes no tap.
        cell.SetTouchEnable(m_item && level);
        cell.Visible({{"ImgSel", m_item == Dragons_Portal && (i == m_first || i == m_second)},
                      {"ImgUp", m_item == Dragons_Grass && level && level < settings.MaxLevel},
                      {"BtnDel", m_item == Dragons_Trap && level && level < settings.EliminateLevel}});
    }
    Enable("#CanvasUseMian.BtnUse", m_first != Nobody && m_second != Nobody);
}

void VazeriVizuruvirFrame::_touchBox(size_t cell) {
    if (!m_item || m_isPending || _isAwaiting() || !m_shown[cell]) return;
    // Checked again at each tap, because the player stays in this view after a use and the stock
    // or the limit may run out meanwhile.
    if (Refuse(DragonItemUses(m_item) >= StaticDB::GetDragonSettings().UseNum, EnoughForToday) ||
        Refuse(!DragonItemsHeld(m_item), NoneLeft))
        return;
    if (m_item == Dragons_Portal) return _choose(int(cell));
    // A trap must leave at least one dragon on the board.
    if (m_item == Dragons_Trap && Refuse(DragonBoard::CountOf(m_shown) < 2, OnlyOneIsLeft)) return;
    // Set before the request so that a quick second tap sends nothing. The cell is kept for
    // PlayAnimations: in m_trapped for a trap, in m_first for grass.
    m_isPending = true;
    (m_item == Dragons_Trap ? m_trapped : m_first) = int(cell);
    if (m_item == Dragons_Trap) {
        // The trapped dragon loses its mark and its touch at once, without waiting for the answer.
        m_cells[cell]->Visible("BtnDel", false);
        m_cells[cell]->SetTouchEnable(false);
    }
    operate(m_item == Dragons_Trap ? Dragons_UseTrap : Dragons_UseGrass, int(cell));
}

// A second tap on a chosen dragon drops the choice.
void VazeriVizuruvirFrame::_choose(int cell) {
    int* const places[] = {&m_first, &m_second};
    // The first pass looks for the tapped cell among the choices and frees its place, the second
    // looks for a free place. With 3 chosen first, a tap on 5 fills m_second, and another tap on 3
    // empties m_first. When both places are taken, a tap on a third dragon changes nothing.
    for (int wanted : {cell, Nobody})
        for (int* place : places) {
            if (*place != wanted) continue;
            *place = wanted == cell ? Nobody : cell;
            return _markCells();
        }
}

void VazeriVizuruvirFrame::_swapChosen() {
    if (m_isPending || m_first == Nobody || m_second == Nobody) return;
    m_isPending = true;
    // Only the marks go. m_first and m_second keep their values, since PlayAnimations needs them
    // for the effects.
    for (int chosen : {m_first, m_second}) m_cells[size_t(chosen)]->Visible("ImgSel", false);
    Enable("#CanvasUseMian.BtnUse", false);
    operate(Dragons_UsePortal, m_first, m_second);
}

// ---- the answer

void VazeriVizuruvirFrame::ClearRequest() { m_isPending = false; }

void VazeriVizuruvirFrame::PlayAnimations() {
    constexpr int Swapped = 713, Trapped = 714;
    if (!IsShow() || !m_item) return;
    if (m_item == Dragons_Trap && m_trapped != Nobody) _playUIEffect(Trapped, m_cells[size_t(m_trapped)]);
    if (m_item == Dragons_Grass && m_first != Nobody) _glow(size_t(m_first), m_shown[size_t(m_first)]);
    if (m_item == Dragons_Portal)
        for (int chosen : {m_first, m_second}) {
            if (chosen == Nobody) continue;
            D_Canvas* cell = m_cells[size_t(chosen)];
            _playUIEffect(Swapped, cell);
            cell->Get("Image")->runAction(act::sequence({act::fadeOut(0.1f), act::fadeIn(0.1f)}));
        }
    // Forgotten after playing, so that the same cells don't play again and the next portal starts
    // with two free places.
    m_first = m_second = m_trapped = Nobody;
}

void VazeriVizuruvirFrame::PlayPhysicalPowerEffect() {
    constexpr int Poured = 719;
    constexpr float Fading = 0.5f;
    if (!IsShow()) return;
    D_Control *from = Get("#CanvasItem.Canvas3"), *to = Get("#TopRight.LabelCount");
    _playUIEffect(Poured, from);
    Node* trail = Node::create();
    Get("CanvasNormal")->addChild(trail);
    FlyTrail(*trail, from->toWorld({float(from->_width()) / 2, float(from->_height()) / 2}), *to);
    // The screens' layer counts the time, because on a closed screen all this would wait for the next show.
    D_UI::m_pThis->GetUILayer()->runAction(
        act::sequence({act::delay(TrailSeconds), act::call([] {
                           // Shown() is asked only when the trail has arrived, because the screen
                           // may have been closed by then. The pulse is skipped in that case, but
                           // the trail is still removed.
                           if (auto* screen = m_pThis.Shown()) screen->_pulseStrength();
                       }),
                       act::delay(Fading), act::call([trail = Ptr<Node>(trail)] { trail->removeFromParent(); })}));
}

void VazeriVizuruvirFrame::_pulseStrength() {
    constexpr int Drunk = 697;
    D_Control* strength = Get("#TopRight.LabelCount");
    _playUIEffect(Drunk, strength);
    strength->stopAllActions();
    // An earlier pulse that was stopped halfway could leave the label at, say, 1.07, and the next
    // one would start from there.
    strength->setScale(1);
    strength->runAction(act::sequence({act::scaleTo(0.1f, 1.1f), act::scaleTo(0.1f, 1)}));
}
