/*
 * Draws the carnival board and its targets from m_board, the frame's own copy of the player's
 * record. _copyAll renews that copy as a whole, while _refreshBoxItem can take over a single cell,
 * so that a box changes when the flight leading to it has landed. The targets are drawn from the
 * same copy, and their refresh ends by marking the boxes that hold asked dishes.
 */
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnTipFrame.h"
#include "uitoolkit/D_Canvas.h"

void MiniGameCarnFrame::_copyAll() {
    // Flights go first: their landing would otherwise still refresh single boxes after the whole
    // copy has been renewed.
    _stopAllEffect();
    m_board.Copy(Player_MiniGame::m_pThis->GetCarnivalInfo());
    _refreshBox();
    _selItem(m_selected);  // marks the chosen box again, whose dish may have changed
}

void MiniGameCarnFrame::_refreshBox() {
    if (!IsShow()) return;
    _refreshDishTarget();
    for (int box = 0; box < CarnivalBoard::Boxes; ++box) _refreshBoxItem(box, false);
}

void MiniGameCarnFrame::_refreshBoxItem(int box, bool sync) {
    if (box >= CarnivalBoard::Boxes) return;
    D_Canvas& dish = *_dishIn(box);
    _stopUIEffect(dish.GetCanvas());
    if (sync) m_board.CopyCell(Player_MiniGame::m_pThis->GetCarnivalInfo(), box);
    const CarnivalCell cell = m_board[box];
    const bool isOpen = cell.state == Cell_Open;
    // A closed or empty box can't stay chosen.
    if (box == m_selected && (!isOpen || !cell.dish)) _selItem(None);
    dish.GetCanvas()->SetTouchEnable(cell.state != Cell_Locked);
    // An open box without a dish is hidden whole; a closed one stays visible for its mask.
    dish.setVisible(!isOpen || cell.dish);
    if (isOpen && !cell.dish) return;
    // A box that is covered but not locked shows its dish together with the mask.
    const bool isShown = cell.dish && cell.state != Cell_Locked;
    dish.Visible({{"A", !isOpen},
                  {"M", isOpen && CarnivalBoard::IsHighest(cell.dish)},
                  {"Img", isShown},
                  {"ImgSel", box == m_selected}});
    if (!isOpen) dish.Image("A", "ui/res/Carn/mask0%d.png", cell.state == Cell_Locked ? 2 : 1);
    if (isShown) dish.Image("Img", "ui/res/Carn/Icon/%d.png", cell.dish);
}

void MiniGameCarnFrame::_refreshDishTarget() {
    constexpr int Servable = 737;
    const auto& targets = m_board.GetTargets();
    for (size_t i = 0; i < 3; ++i) {
        auto* row = Get<D_Canvas>(FormatText("#ListA.A%d", {i}));
        if (!row) return;
        _stopUIEffect(row);
        row->setVisible(i < targets.size());
        if (i >= targets.size()) continue;
        const CarnivalDishTarget& target = targets[i];
        row->Text("R1N", "%d", target.firstReward);
        row->Text("R2N", "%d", target.secondReward);
        // Has an entry for each asked slot, None where the board has no dish for it.
        const auto found = m_board.DishesFor(target);
        for (size_t slot = 0; slot < 2; ++slot) {
            auto* asked = row->Get<D_Canvas>(FormatText("A.A%d", {slot + 1}));
            asked->setVisible(slot < target.count);
            if (slot >= target.count) continue;
            const int dish = target.dishes[slot];
            // The number is captured by value, since target refers into m_board, which the next
            // copy replaces.
            asked->OnClick([dish](D_Control*) { MiniGameCarnTipFrame::m_pThis->Show(dish); });
            asked->Image("Img", "ui/res/Carn/Icon/%d.png", dish);
            asked->Visible("B", found[slot] != None);
        }
        PlaceRow(row->Get<D_Canvas>("A"), Gaps_Around);
        const bool canServe = m_board.CanServe(target);
        row->Enable("Btn", canServe);
        row->Click("Btn", [this, i] { _serve(i); });
        if (canServe) _playUIEffect(Servable, row);
    }
    _refreshBoxDishTarget();
}

void MiniGameCarnFrame::_refreshBoxDishTarget() {
    for (int box = 0; box < CarnivalBoard::Boxes; ++box) {
        const CarnivalCell cell = m_board[box];
        const bool isOpen = cell.state == Cell_Open && cell.dish;
        _dishIn(box)->Visible(
            {{"B", isOpen && m_board.IsAsked(cell.dish)}, {"S", isOpen && m_board.IsServable(cell.dish)}});
    }
}
