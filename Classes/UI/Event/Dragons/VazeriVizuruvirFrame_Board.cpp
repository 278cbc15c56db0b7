/*
 * Turns touches into swipes, moves the dragons at once and later matches the board with the
 * server's. _touchMove finds the direction, and _swipe sends it, works out the result in m_moved
 * and starts the moves. _arrive counts them down and draws that result after the last. _takeBoard
 * then replaces it with the server's board and lets the cells that differ grow in. m_moving,
 * m_isStale and m_awaits together keep a second swipe from starting too early.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;
using DragonBoard::E_Way;

static const MSG_RESP_AC_EVOLUTION_INFO& info() { return my<Player_Evolution>()->GetEvolutionInfo(); }

void VazeriVizuruvirFrame::_bindBoard() {
    auto* area = Get<D_Canvas>("#CanvasUseMian.CanvasBox");
    area->ForEach("Box%d", 0, DragonBoard::Cells - 1, [this](D_Canvas& cell, int n) {
        m_cells[size_t(n)] = &cell;
        // Moves shift the cells themselves, so their places from the layout are kept to bring them
        // back.
        m_homes[size_t(n)] = cell.getPosition();
        cell.OnClick([this, n](D_Control*) { _touchBox(size_t(n)); });
    });
    area->SetZoomEnable(false);
    area->SetTouchDownEventEx({this, &VazeriVizuruvirFrame::_touchDown});
    area->SetTouchMoveEventEx({this, &VazeriVizuruvirFrame::_touchMove});
}

void VazeriVizuruvirFrame::_clearBoard() {
    // Stopped actions never call _arrive, so the count has to be reset by hand or swipes would
    // stay blocked.
    m_moving = 0;
    for (D_Canvas* cell : m_cells) {
        cell->stopAllActions();
        // A dragon that was stopped while growing would otherwise stay small.
        cell->setScale(1);
        cell->StopUIEffect();
    }
}

// A moment instead of a flag lets the wait run out by itself if no answer comes.
bool VazeriVizuruvirFrame::_isAwaiting() const { return ServerNow() < m_awaits; }

// ---- a swipe

Point VazeriVizuruvirFrame::_onBoard(int x, int y) const {
    return m_cells[0]->GetCanvas()->getParent()->toNode({float(x), float(y)});
}

void VazeriVizuruvirFrame::_touchDown(int, int x, int y, D_Control*) {
    m_touch = _onBoard(x, y);
    m_isSwiped = false;
}

static E_Way wayOf(Point by) {
    constexpr double Degrees = 180 / 3.14159265358979;
    const double angle = std::atan2(by.y, by.x) * Degrees;
    // Each direction covers 90 degrees. A move by (-30, 10) has an angle of about 162 and goes
    // left. On the borders, 45 is up, 135 left, -45 right and -135 down.
    if (angle >= 45 && angle < 135) return DragonBoard::Up;
    if (angle >= -135 && angle < -45) return DragonBoard::Down;
    return std::abs(angle) >= 135 ? DragonBoard::Left : DragonBoard::Right;
}

void VazeriVizuruvirFrame::_touchMove(int, int x, int y, D_Control* area) {
    constexpr int NoStrength = 175070, Enough = 20;
    if (m_isSwiped || m_moving || m_isStale || _isAwaiting() || IsDragonsLastDay()) return;
    const bool canMove = DragonBoard::CanMove(m_shown);
    // This stands before the test of the distance, so even a tiny move brings the message, but
    // only one for each touch.
    m_isSwiped = !canMove || !info().strength;  // each touch is told only once
    if (!canMove) return _offerNewBoard();
    if (Refuse(m_isSwiped, NoStrength)) return;
    const Point at = _onBoard(x, y);
    // The distance is measured in the cells' own space, while the test below needs the point
    // within the touched area.
    const Point by{std::trunc(at.x - m_touch.x), std::trunc(at.y - m_touch.y)};
    const Point inside = area->toNode({float(x), float(y)});
    const bool isInside = inside.x >= 0 && inside.y >= 0 && inside.x <= area->getContentSize().width &&
                          inside.y <= area->getContentSize().height;
    // The longer side decides: (12, 19) is too short, (5, -20) counts. m_isSwiped stays false
    // here, so the same touch can still become a swipe.
    if (std::max(std::abs(by.x), std::abs(by.y)) < Enough || !isInside) return;
    m_isSwiped = true;
    _swipe(wayOf(by));
}

void VazeriVizuruvirFrame::_swipe(E_Way way) {
    constexpr int NobodyMoves = 175058, Patience = 10;
    constexpr float Seconds = 0.1f;
    DragonBoard::Slide slide = DragonBoard::Move(m_shown, way);
    // A swipe that moves nobody isn't sent and starts no wait.
    if (Refuse(slide.steps.empty(), NobodyMoves)) return;
    RequestEvolutionMove(way);
    m_awaits = ServerNow() + Patience;
    m_moved = slide.levels;
    // Each step calls _arrive once, so the count must equal the number of actions started below.
    m_moving = int(slide.steps.size());
    // This puts all cells home with the server's dragons, so the moves start from the right
    // places.
    _draw(m_shown);  // the last swipe may never have been answered
    for (D_Canvas* cell : m_cells) cell->StopUIEffect();
    for (const DragonBoard::Step& step : slide.steps)
        m_cells[size_t(step.from)]->runAction(act::sequence(
            {act::moveTo(Seconds, m_homes[size_t(step.to)]), act::call([this, step] { _arrive(step); })}));
}

void VazeriVizuruvirFrame::_arrive(const DragonBoard::Step& step) {
    // m_moved already holds the level after the meeting, so the glow fits the grown dragon.
    if (step.meets) _glow(size_t(step.to), m_moved[size_t(step.to)]);
    if (--m_moving) return;
    // The cells go home and take over the new levels, so the moved ones seem to stay where they
    // arrived.
    _draw(m_moved);
    // If the server hasn't told anything yet, its answer will be drawn by Refresh when it comes.
    if (!std::exchange(m_isStale, false)) return;
    _redraw(true);
    // The server's new dragon may have taken the last way to move, so this is tested only after
    // the redraw.
    if (!IsDragonsLastDay() && !DragonBoard::CanMove(m_shown)) _offerNewBoard();
}

void VazeriVizuruvirFrame::_glow(size_t cell, int level) {
    // The level is the index, so there must be an entry for each one from 0 to
    // DragonBoard::Largest.
    constexpr int Glows[] = {707, 707, 707, 708, 708, 709, 709, 710, 710, 711, 711, 712};
    _playUIEffect(Glows[std::clamp(level, 0, DragonBoard::Largest)], m_cells[cell]);
}

// ---- dragons on the board

void VazeriVizuruvirFrame::_takeBoard(bool hasMoved) {
    // The levels serve as indices and table keys later, so they are kept in range here.
    for (size_t i = 0; i < m_shown.size(); ++i) m_shown[i] = std::clamp<i8>(info().board[i], 0, DragonBoard::Largest);
    _draw(m_shown);
    if (!hasMoved) return;
    for (size_t i = 0; i < m_shown.size(); ++i) {
        // A cell that matches the forecast stays still. If m_moved has 0 and the server tells 1, a
        // new dragon has come and grows from nothing.
        if (m_shown[i] == m_moved[i]) continue;
        m_cells[i]->setScale(0);
        m_cells[i]->runAction(act::scaleTo(0.2f, 1));
    }
    // Now the forecast equals the board, so another redraw won't let the same dragons grow again.
    m_moved = m_shown;
}

void VazeriVizuruvirFrame::_draw(const Board& board) {
    const auto& dragons = StaticDB::GetDragonSettings().pets;
    for (size_t i = 0; i < board.size(); ++i) {
        m_cells[i]->setPosition(m_homes[i]);
        // Level 0 is an empty cell and hides the picture.
        m_cells[i]->Visible("Image", board[i]);
        if (const T_EvolutionPet* dragon = Find(dragons, u16(board[i]))) m_cells[i]->Image("Image", dragon->Icon);
    }
}

void VazeriVizuruvirFrame::_offerNewBoard() {
    enum { NoMoveIsLeft = 175059, NewBoard = 175073, UseSupplies = 42028, Red = 3 };
    auto* question = AlertSimpleFrame::m_pThis.get();
    // The board isn't changed here: only a confirmation with code 2 sends the request, and the new
    // dragons come with the server's news.
    question->Show(Phrase::Notice, NoMoveIsLeft, [](bool isConfirmed, int code) {
        if (isConfirmed && code == 2) RequestEvolutionGameOperate(Dragons_NewBoard);
    });
    question->SetButtonIconVisible(true);
    question->SetButtonIconImage(Red);
    question->SetButtonIconText(NewBoard);
    question->SetButtonOKTextId(UseSupplies);
}
