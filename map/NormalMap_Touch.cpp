/*
 * Moves and zooms the map's view and turns finger touches into map events. A touch enters at
 * onTouchBegan, stops counting as a tap through a drag or a pinch, and otherwise reports a tap
 * from onTouchEnded. A resting finger also starts a hold: CheckContinueTouch counts the rest down,
 * locks the view through SetOffsetStatus and then repeats the touch event. While the lock is set,
 * the scroll view's callbacks put the content back where it was.
 */
#include "engine/Director.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"

using engine::Point;
using engine::Rect;

static engine::Size window() { return engine::Director::instance()->getWinSize(); }

// ---- the view

void NormalMap::SetZoomScale(float scale, float seconds) {
    scale = std::min(scale, m_scrollView->zoomCeiling);
    // An animated zoom leaves without telling the two events below; only an immediate one tells
    // them here.
    if (seconds > 0) return m_scrollView->setZoomScaleInDuration(scale, seconds);
    m_scrollView->setZoomScale(scale);
    if (events.zoom) events.zoom();
    if (events.zoomed) events.zoomed(scale);
}

void NormalMap::CameraMoveTo(int x, int y, float seconds) {
    // This offset puts the map point in the middle of the window. For a window of 800 by 600,
    // point (100, 50) and zoom 2 it is (400 - 200, 300 - 100) = (200, 200).
    const Point middle = Point(window().width, window().height) / 2, offset = middle - Point(x, y) * GetZoomScale();
    if (seconds > 0)
        m_scrollView->setContentOffsetInDuration(offset, seconds);
    else
        m_scrollView->setContentOffset(offset);
}

Point NormalMap::GetCameraPoint() const { return ScenePointToMapPoint(Point(window().width, window().height) / 2); }

void NormalMap::SetOffsetStatus(bool lock) {
    if (m_lock && !lock && m_scrollView->TouchedCount()) m_scrollView->SotpScroll();
    if (lock) {
        SotpScrolling();
        // An older lock has to go first, or scrollViewDidScroll would bound the locked offset
        // instead of the present one and skip MapOptimize. The new lock then records an offset
        // that is already within the limits.
        m_lock.reset();
        scrollViewDidScroll(m_scrollView);
        m_lock = Lock{getContentOffset(), GetZoomScale()};
    } else {
        m_lock.reset();
    }
    m_scrollView->MultiTouchEnable(!lock);
    m_scrollView->setOffsetChangesAllowed(!lock);
    m_scrollView->setZoomChangesAllowed(!lock);
}

void NormalMap::scrollViewDidScroll(engine::ScrollView*) {
    const Point low = m_scrollView->minContainerOffset(), high = m_scrollView->maxContainerOffset();
    const Point wanted = m_lock ? m_lock->offset : getContentOffset();
    // With limits -1000 and 0 a wanted 50 becomes 0. If the limits cross, the low one wins, as it
    // is applied last.
    const Point bounded(std::max(low.x, std::min(wanted.x, high.x)), std::max(low.y, std::min(wanted.y, high.y)));
    if (!(bounded == getContentOffset())) m_content->setPosition(bounded);
    if (!m_lock) MapOptimize();
}

void NormalMap::scrollViewDidZoom(engine::ScrollView*) {
    if (!m_lock) return MapOptimize();
    m_content->setScale(m_lock->zoom);
    m_content->setPosition(m_lock->offset);
}

void NormalMap::MapOptimize() {
    const float zoom = GetZoomScale();
    // Offset -200 and zoom 2 put the left edge of the view at 100 on the map, and a window 800
    // wide then shows 400 of it. Ground pieces outside this rectangle are hidden.
    m_view = Rect(-getContentOffset() / zoom, window() / zoom);
    for (const auto& [piece, place] : m_groundPieces) piece->setVisible(place.intersects(m_view));
}

// ---- touches

void NormalMap::registerWithTouchDispatcher() { engine::Director::instance()->touches().add(this, 1, false); }

void NormalMap::_noticePinch() {
    if (m_scrollView->IsPinching()) m_tapping.clear();
}

bool NormalMap::onTouchBegan(engine::Touch* touch) {
    if (!isVisibleInTree()) return false;
    m_tapping.insert(touch);
    if (m_hold.rest > 0) {
        m_hold.restLeft = m_hold.rest;
        // A second finger cancels a hold that is under way.
        m_hold.touches = m_scrollView->TouchedCount() < 2;
        m_hold.point = touch->location;
    }
    const Point point = ScenePointToMapPoint(touch->location);
    if (events.touchDown) events.touchDown(point.x, point.y);
    return true;
}

bool NormalMap::_isDrag(const engine::Touch* touch) const {
    // _noticePinch empties m_tapping, so a touch that took part in a pinch counts as a drag and
    // gives no tap.
    if (!m_tapping.contains(touch)) return true;
    // A window 1280 wide allows 20 units on each axis. Fractions are cut off, so 20.9 is still a
    // tap and 21 is a drag.
    const float threshold = window().width > 0 ? window().width / 64 : 5;
    const Point moved = touch->location - touch->start;
    return std::abs(std::trunc(moved.x)) > threshold || std::abs(std::trunc(moved.y)) > threshold;
}

void NormalMap::onTouchMoved(engine::Touch* touch) {
    _noticePinch();
    if (events.touchMove) events.touchMove(touch->location.x, touch->location.y);
    if (!m_hold.touches) return;
    if (m_hold.restLeft <= 0) {
        m_hold.point = ScenePointToMapPoint(touch->location);
    } else if (_isDrag(touch)) {
        m_hold.touches = false;
        SetOffsetStatus(false);
    }
}

void NormalMap::onTouchEnded(engine::Touch* touch) {
    if (m_touchEndLock) return;
    SetOffsetStatus(false);
    m_hold.touches = false;
    if (events.touchUp) events.touchUp();
    if (!_isDrag(touch)) _tellTap(touch->location);
}

bool NormalMap::NodeTouched(INode* node, Point point) const {
    constexpr int MixedNode = 2;
    const NodeInfo* info = node->GetNodeInfo();
    if (info && info->type == MixedNode) return node->NodeTouched(point);
    const engine::Size half = node->getContentSize() * NodeScale::base * 0.5f;
    const Point away = point - node->getPosition();
    return std::abs(std::trunc(away.x)) < half.width && std::abs(std::trunc(away.y)) < half.height;
}

// The node on the cell under the point, or else the node whose picture is there.
INode* NormalMap::_nodeAt(Point point, int& area) {
    const MapCell at = GetCellPosition(point.x, point.y);
    area = at.area;
    if (at.area >= 0)
        if (INode* node = GetNodeByCell(at.area, at.cell.x, at.cell.y)) return node;
    for (engine::Node* child : m_nodes->getChildren()) {
        // The shadow node is passed over before the cast, which checks nothing at run time.
        if (child == m_upperShadows) continue;
        INode* node = static_cast<INode*>(child);
        if (node->cellLayer < 0 || !NodeTouched(node, point)) continue;
        area = node->cellLayer;
        return node;
    }
    return nullptr;
}

void NormalMap::_tellTap(Point screen) {
    if (!events.touch) return;
    const Point point = ScenePointToMapPoint(screen);
    int area = 0;
    INode* node = _nodeAt(point, area);
    events.touch(area, point.x, point.y, node);
}

void NormalMap::CheckContinueTouch(float dt) {
    if (m_hold.rest == 0 || !m_hold.touches || !events.touch) return;
    // No finger is left: a phone call or another scene has taken the touch without telling its end.
    if (!m_scrollView->TouchedCount()) {
        m_hold.touches = false;
        if (!m_touchEndLock) SetOffsetStatus(false);
        return;
    }
    if (m_hold.restLeft > 0) {
        m_hold.restLeft -= dt;
        if (m_hold.restLeft > 0) return;
        SetOffsetStatus(true);
        m_hold.untilNext = m_hold.interval;
        m_hold.untilFaster = m_hold.faster;
        // Until now the point was on the screen. From here on it is a point on the map, which is
        // also what onTouchMoved stores once restLeft is used up.
        m_hold.point = ScenePointToMapPoint(m_hold.point);
        return;
    }
    if (m_hold.untilFaster > 0) m_hold.untilFaster -= dt;
    m_hold.untilNext -= dt;
    if (m_hold.untilNext > 0) return;
    // With interval 0.2 and faster 1 the event comes every 0.2 seconds for about a second, and
    // every 0.1 after that. A frame tells one event at most, however long it took.
    m_hold.untilNext = m_hold.untilFaster > 0 ? m_hold.interval : m_hold.interval / 2;
    events.touch(0, m_hold.point.x, m_hold.point.y, nullptr);
}
