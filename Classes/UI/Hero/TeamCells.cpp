/*
 * Animates the touched cells of a team and remembers the moved and the shining one, so that the
 * next Refresh can undo both.
 */
#include "Classes/UI/Hero/TeamCells.h"

#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

void TeamCells::_move(D_Control* cell, bool comesBack) {
    using namespace engine::act;
    // Must come before the height is read: it puts a cell that is still lowered back in place.
    Clear();
    m_moved = cell;
    m_height = cell->getPositionY();
    // A chosen cell ends 10 lower (-20 + 10), a swapped one at its old height (-20 + 20).
    cell->runAction(sequence({moveBy(0.12f, {0, -20}), comesBack ? moveBy(0.08f, {0, 20}) : moveBy(0.007f, {0, 10})}));
}

void TeamCells::_shine(D_Control* cell) {
    constexpr u16 Flash = 74, Shine = 75;
    m_shining = cell;
    cell->PlayUIEffect({Flash, Shine});
}

void TeamCells::Refresh(bool isAnyChosen) {
    if (m_shining) std::exchange(m_shining, nullptr)->StopUIEffect();
    if (isAnyChosen || !m_moved) return;
    m_moved->stopAllActions();
    std::exchange(m_moved, nullptr)->setPositionY(m_height);
}
