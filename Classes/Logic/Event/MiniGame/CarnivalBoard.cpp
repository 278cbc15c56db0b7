/*
 * Translates between places and box numbers, copies cells and targets from a server record, and
 * tells which targets the dishes on the board can fill. DishesFor looks for the boxes, CanServe
 * checks what it found, and IsServable uses CanServe on the targets that ask for the dish.
 */
#include "Classes/Logic/Event/MiniGame/CarnivalBoard.h"

int CarnivalBoard::BoxOf(CarnivalPlace place) {
    return place.row < CarnivalSide && place.column < CarnivalSide ? place.row * CarnivalSide + place.column : None;
}

CarnivalPlace CarnivalBoard::PlaceOf(int box) {
    return box == None ? CarnivalPlace{None, None} : CarnivalPlace{u8(box / CarnivalSide), u8(box % CarnivalSide)};
}

void CarnivalBoard::Copy(const MSG_RESP_AC_CARNIVAL_INFO& record) {
    std::ranges::copy(record.cells, m_cells.begin());
    CopyTargets(record);
}

void CarnivalBoard::CopyTargets(const MSG_RESP_AC_CARNIVAL_INFO& record) {
    m_targets.assign(record.targets, record.targets + std::min<size_t>(record.targetCount, std::size(record.targets)));
    // DishesFor has two places for its result, so a larger count would run past them.
    for (CarnivalDishTarget& target : m_targets) target.count = std::min<u8>(target.count, 2);
}

bool CarnivalBoard::IsFull() const {
    // Locked and covered boxes don't count as free, even without a dish.
    return std::ranges::none_of(m_cells,
                                [](const CarnivalCell& cell) { return cell.state == Cell_Open && !cell.dish; });
}

std::array<int, 2> CarnivalBoard::DishesFor(const CarnivalDishTarget& target) const {
    std::array<int, 2> found{None, None};
    for (size_t i = 0; i < target.count; ++i)
        for (int box = 0; box < Boxes && found[i] == None; ++box) {
            const CarnivalCell& cell = (*this)[box];
            // If a target wants dish 7 twice and boxes 4 and 9 hold it, this finds 4 and then 9.
            // With box 4 alone, the second stays None.
            if (cell.state == Cell_Open && cell.dish == target.dishes[i] && box != found[0]) found[i] = box;
        }
    return found;
}

bool CarnivalBoard::CanServe(const CarnivalDishTarget& target) const {
    const auto found = DishesFor(target);
    // Just the dishes asked for are checked, as the second entry of a target with one dish is
    // None.
    return std::none_of(found.begin(), found.begin() + target.count, [](int box) { return box == None; });
}

static bool asks(const CarnivalDishTarget& target, u16 dish) {
    return (target.count > 0 && target.dishes[0] == dish) || (target.count > 1 && target.dishes[1] == dish);
}

bool CarnivalBoard::IsAsked(u16 dish) const {
    return std::ranges::any_of(m_targets, [=](const auto& target) { return asks(target, dish); });
}

bool CarnivalBoard::IsServable(u16 dish) const {
    return std::ranges::any_of(m_targets,
                               [=, this](const auto& target) { return asks(target, dish) && CanServe(target); });
}

bool CarnivalBoard::IsHighest(u16 dish) {
    const T_MiniGame_CarnivalDish* row = StaticDB::GetMiniGameCarnivalDish(u8(dish));
    // A dish without a row isn't the highest.
    return row && row->Dish_Level >= StaticDB::GetMiniGameCarnivalMaxLvl(row);
}
