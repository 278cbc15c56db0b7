/*
 * Places clones of a template cell around an ellipse and turns them in either direction. The
 * KqRoundView made by SetRoundCanvas does the turning and calls back: relocateNode moves, scales
 * and stacks the cells, and the roundView methods tell the delegate. SetTemplate and
 * SetRoundCanvas each succeed once, and both must come before Append. The rotate methods and
 * SetRoundEnabled use the view directly, so they need the ring first.
 */
#include "uitoolkit/RoundMoveCanvas.h"

using namespace engine;

constexpr int FrontZ = 10000;

RoundMoveCanvas::RoundMoveCanvas(int width, int height, float startAngle, u8 xDivisor, u8 yDivisor, bool flatten,
                                 float yFactor)
    : D_Canvas(width, height),
      m_startAngle(startAngle),
      m_xDivisor(xDivisor),
      m_yDivisor(yDivisor),
      m_yFactor(yFactor),
      m_flatten(flatten) {
    SetTouchEnable(false);
    SetZoomEnable(false);
}

bool RoundMoveCanvas::SetTemplate(D_Canvas* cell) {
    if (!cell || m_template) return false;
    m_template = cell;
    cell->SetShowTextured(false);
    return true;
}

bool RoundMoveCanvas::SetRoundCanvas(D_Canvas* ring) {
    if (!ring || m_ring) return false;
    m_ring = ring;
    ring->SetShowTextured(false);
    m_view = KqRoundView::create(ring->_width() / 2.f, ring->_height() / 2.f, m_startAngle, m_yFactor, this, this);
    m_view->setPosition(ring->getPosition());
    addChild(m_view);
    return true;
}

D_Control* RoundMoveCanvas::Append(bool place) {
    if (!m_template || !m_view) return nullptr;
    D_Control* cell = m_template->Clone();
    cell->SetShowTextured(true);
    // The cell joins m_items before the view gets its node, because relocateNode needs a point for
    // each item at the same index.
    m_items.push_back(cell);
    D_Canvas::Append(cell, "Item" + std::to_string(m_items.size()));
    cell->setIgnoreAnchor(false);
    m_view->AddNewNode(place);
    return cell;
}

D_Control* RoundMoveCanvas::GetTopChild() const {
    const auto front = std::ranges::find(m_items, FrontZ, [](D_Control* cell) { return cell->getZ(); });
    return front == m_items.end() ? nullptr : *front;
}

void RoundMoveCanvas::ClockwiseRotate() {
    roundViewStartRotate();
    m_view->ClockwiseRotate();
}

void RoundMoveCanvas::AnticlockwiseRotate() {
    roundViewStartRotate();
    m_view->AnticlockwiseRotate();
}

// A ring that is switched off while it turns comes to rest first.
void RoundMoveCanvas::SetRoundEnabled(bool enabled) {
    m_view->setTouchEnabled(enabled);
    if (!enabled) RelocateContainer(false);
}

void RoundMoveCanvas::setVisible(bool visible) {
    if (m_view) m_view->setVisible(visible);
    D_Canvas::setVisible(visible);
}

// The lowest cell on the ellipse is in front, and the largest.
void RoundMoveCanvas::relocateNode(const std::vector<Point>& points) {
    // Points from -1 to 1 spread over twice the radius: a ring 400 wide with a divisor of 2 gives
    // 0 to 400.
    const float radiusX = int(m_ring->_width() / m_xDivisor), radiusY = int(m_ring->_height() / m_yDivisor);
    for (size_t i = 0; i < m_items.size(); ++i)
        m_items[i]->setPosition(m_ring->getPosition() +
                                Point(radiusX * (1 + points.at(i).x), radiusY * (1 + points[i].y)));
    // A copy is sorted, since m_items must stay in step with the points.
    std::vector<D_Control*> fromFront = m_items;
    std::ranges::stable_sort(fromFront, {}, &D_Control::getPositionY);
    int z = FrontZ;
    for (D_Control* cell : fromFront) {
        cell->setZ(z--);
        const float depth = (cell->getPositionY() - m_ring->getPositionY()) / std::max(m_ring->_height(), 1);
        // At a depth of 0.5 the scale is 0.75 with a y divisor of up to 2, and 0.5 with a larger
        // one.
        cell->setScale(1 - depth * (m_yDivisor > 2 ? 1 : 0.5f));
        // Comes last, because the order and the depth are taken from the position that this
        // overwrites.
        if (m_flatten) cell->setPositionY(m_ring->getPositionY() + cell->_height() / 2);
    }
}

void RoundMoveCanvas::roundViewStartRotate() {
    if (m_delegate) m_delegate->RoundMoveCanvasStartRotate();
}

void RoundMoveCanvas::roundViewRotating() {
    if (m_delegate) m_delegate->RoundMoveCanvasRotating();
}

void RoundMoveCanvas::roundViewEndRotate() {
    if (m_delegate) m_delegate->RoundMoveCanvasEndRotate();
}
