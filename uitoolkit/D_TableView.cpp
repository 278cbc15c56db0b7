/*
 * Shows a long list of rows of equal size, of which only those in sight are children of the
 * container. m_rows holds the list in order; scrolling leads to scrollViewDidScroll, which works
 * out the visible range, and _updateView then takes rows out and puts rows in, telling the
 * listeners. Removed rows wait in m_freeRows for GetFreeItem. Positions are handled as a distance
 * from the first row, and only GetDistance, ScrollTo and _offsetFromIndex turn this into
 * coordinates. The row size must be set before rows are added.
 */
#include "uitoolkit/D_TableView.h"

#include "engine/Director.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

constexpr float DragDistance = 6;  // in design points

D_TableView::D_TableView(Size viewSize, bool vertical, D_Canvas* host) : m_host(host) {
    init(viewSize);
    setDirection(vertical ? Direction::Vertical : Direction::Horizontal);
    setDelegate(this);
}

// The base class is destroyed after this part, so it must not keep a delegate that is already
// gone.
D_TableView::~D_TableView() { setDelegate(nullptr); }

bool D_TableView::SetItemSize(int width, int height) {
    // Sets the size only while there is none; the overload that takes a Size also replaces an
    // existing one.
    return m_itemSize.width <= 0 && m_itemSize.height <= 0 && SetItemSize(Size(width, height));
}

bool D_TableView::SetItemSize(Size size) {
    if (size.width <= 0 || size.height <= 0) return false;
    m_itemSize = size;
    return true;
}

void D_TableView::SetTableViewVFillOrder(D_TableViewVFillOrder order) {
    m_vFillOrder = order;
    UpdateContentSizeEx(true);
}

void D_TableView::SetTableViewHFillOrder(D_TableViewHFillOrder order) {
    m_hFillOrder = order;
    UpdateContentSizeEx(true);
}

void D_TableView::SetEnabled(bool enabled) {
    m_enabled = enabled;
    for (D_Canvas* row : m_rows) row->SetEnabled(enabled);
}

void D_TableView::AppendEvent(D_UI_EvtType kind, D_Handler handler) {
    // Other kinds of event are ignored, and a handler that is already listed is not added twice.
    if (kind != Evt_IntoSight && kind != Evt_OutOfSight) return;
    auto& listeners = kind == Evt_IntoSight ? m_intoSight : m_outOfSight;
    if (std::find(listeners.begin(), listeners.end(), handler) == listeners.end()) listeners.push_back(handler);
}

D_Canvas* D_TableView::_newRow(bool atFront) {
    if (m_itemSize.width <= 0 || m_itemSize.height <= 0) return nullptr;
    // Adding a half rounds the size, so 99.6 becomes 100. The row belongs to m_rows; callers get a
    // plain pointer.
    const auto row = Ptr<D_Canvas>::take(new D_Canvas(int(m_itemSize.width + 0.5f), int(m_itemSize.height + 0.5f)));
    row->SetCanvas(m_host);
    m_rows.insert(atFront ? m_rows.begin() : m_rows.end(), row);
    return row;
}

D_Canvas* D_TableView::AppendItem(bool reset, bool atFront) {
    D_Canvas* row = _newRow(atFront);
    if (row) ReflashOffset(reset);
    return row;
}

// Does not lay out the list, so many rows can be added cheaply; ReflashOffset or
// UpdateContentSizeEx has to follow. The same holds for GetFreeItem.
D_Canvas* D_TableView::AppendItemEx() { return _newRow(false); }

D_Canvas* D_TableView::GetFreeItem(bool atFront) {
    if (m_freeRows.empty()) return nullptr;
    // Holds the row between the two lists, since pop_back may drop the last other reference.
    const Ptr<D_Canvas> row = m_freeRows.back();
    m_freeRows.pop_back();
    m_rows.insert(atFront ? m_rows.begin() : m_rows.end(), row);
    return row;
}

D_Canvas* D_TableView::GetItem(int index) const {
    return index >= 0 && index < int(m_rows.size()) ? m_rows[index].get() : nullptr;
}

int D_TableView::GetItemIndex(const D_Canvas* row) const {
    const auto place = std::find(m_rows.begin(), m_rows.end(), row);
    return place == m_rows.end() ? -1 : int(place - m_rows.begin());
}

void D_TableView::_free(D_Canvas* row) {
    // The order matters: _leaveSight may put the row into m_left, so it is erased from there
    // afterwards. Otherwise _rowInSight could pick a row that is no longer in m_rows. Listeners
    // also still find the row's data, which is cleared last.
    if (std::erase(m_inSight, row)) _leaveSight(row);
    std::erase(m_left, row);
    row->cleanup();
    row->ClearData(true);
    m_freeRows.push_back(row);
}

void D_TableView::RemoveItem(int index) {
    const Ptr<D_Canvas> row = GetItem(index);
    if (!row) return;
    _free(row);
    // Erased by pointer, not by index, because a listener called from _free may have moved the
    // rows.
    std::erase(m_rows, row);
    UpdateContentSizeEx(false);
}

// Goes backwards, so that each row gets its old place when the list is built again.
void D_TableView::RemoveAllItem() {
    const Rows rows = std::exchange(m_rows, {});
    // Rows A, B, C are freed as C, B, A, and GetFreeItem takes from the back, so A comes first
    // again.
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) _free(*row);
    UpdateContentSizeEx(true);
}

bool D_TableView::_isFromOrigin() const {
    return _isVertical() ? m_vFillOrder == Fill_FromBottom : m_hFillOrder == Fill_FromLeft;
}

Point D_TableView::_offsetFromIndex(int index) const {
    // With five rows of 50, row 0 lies at 200 in a list filled from the top and at 0 in one filled
    // from the bottom, as y grows upwards.
    const float place = (_isFromOrigin() ? index : int(m_rows.size()) - index - 1) * _rowLength();
    return _isVertical() ? Point(0, place) : Point(place, 0);
}

float D_TableView::GetDistance(Point offset) const {
    const float place = _isVertical() ? offset.y : offset.x;
    return _isFromOrigin() ? -place : place - (_viewLength() - _contentLength());
}

void D_TableView::ScrollTo(float distance, bool animated) {
    const float room = _viewLength() - _contentLength();
    // With a view of 120 and content of 250, room is -130 and the distance stays within 0 to 130.
    // If the content is shorter than the view, -room is negative and the distance becomes 0.
    distance = std::max(0.f, std::min(distance, -room));
    const float place = _isFromOrigin() ? -distance : room + distance;
    setContentOffset(_isVertical() ? Point(0, place) : Point(place, 0), animated, !animated);
}

void D_TableView::UpdateContentSizeEx(bool reset) {
    if (m_building || m_itemSize.width <= 0 || m_itemSize.height <= 0) return;
    // Must be read before the size changes, since it depends on the content length. With a view of
    // 120, a list filled from the top at distance 80 has offset -50; when it grows from 250 to
    // 300, the offset becomes -100 and the same rows stay in sight.
    const float distance = reset ? 0 : GetDistance(getContentOffset());
    const float length = m_rows.size() * _rowLength();
    setContentSize(_isVertical() ? Size(m_itemSize.width, length) : Size(length, m_itemSize.height));
    ScrollTo(distance);
}

void D_TableView::ReflashOffset(bool reset) {
    UpdateContentSizeEx(reset);
    const bool isFromTop = _isVertical() && !_isFromOrigin();
    // Lists that are not filled from the top go to their last row instead; ScrollTo cuts the
    // length down to the greatest distance.
    if (reset && !m_building && !isFromTop) ScrollTo(_contentLength());
}

void D_TableView::AdjustViewAtIndex(int index, bool animated, D_TableViewAdjust adjust) {
    const int count = int(m_rows.size());
    // An index equal to the count is allowed and means the last row.
    if (!count || index < 0 || index > count) return;
    const bool isReversed = _isVertical() == _isFromOrigin();
    if (isReversed && adjust == Adjust_End) adjust = Adjust_Start;
    // With rows of 50 and a view of 120, row 4 starts at 200 and 70 stays free. Adjust_Center
    // scrolls to 165 and Adjust_End to 130, as far as the list's ends permit.
    const float start = std::min(index, count - 1) * _rowLength(), free = _viewLength() - _rowLength();
    ScrollTo(start - (adjust == Adjust_Center ? free / 2 : adjust == Adjust_End ? free : 0), animated);
}

void D_TableView::scrollViewDidScroll(ScrollView*) {
    if (m_building) return;
    const int count = int(m_rows.size());
    const float distance = std::max(0.f, GetDistance(getContentOffset()));
    // With rows of 50, a view of 120 and distance 80, rows 1 to 4 are in sight. The clamp needs at
    // least one row, so an empty list passes the range 0 to -1, which takes out what is left.
    const auto rowAt = [&](float at) { return std::clamp(int(at / _rowLength()), 0, count - 1); };
    if (count)
        _updateView(rowAt(distance), rowAt(distance + _viewLength()));
    else
        _updateView(0, -1);
}

// Listeners may add and remove rows meanwhile.
void D_TableView::_updateView(int first, int last) {
    m_first = first;
    m_last = std::max(last, 0);
    // Asks m_rows anew each time, because a listener may have shifted the rows since the range was
    // worked out.
    const auto isWithin = [&](const D_Canvas* row) {
        for (int i = first; i <= last; ++i)
            if (GetItem(i) == row) return true;
        return false;
    };
    for (size_t i = m_inSight.size(); i-- > 0;) {
        // The index is tested again, as a listener may have shortened m_inSight.
        if (i >= m_inSight.size() || isWithin(m_inSight[i])) continue;
        D_Canvas* row = m_inSight[i];
        m_inSight.erase(m_inSight.begin() + i);
        _leaveSight(row);
    }
    // Comes after the leaving rows, so that _rowInSight can already hand them on.
    _enterSight(first, last);
    if (const auto didScroll = m_didScroll) didScroll(this);
}

void D_TableView::_enterSight(int first, int last) {
    const size_t known = m_inSight.size();
    for (int i = first; i <= last; ++i) {
        D_Canvas* row = _rowInSight(i);
        if (!row) continue;
        // Rows already in sight are placed again too, since adding or removing others changes
        // their position.
        row->setPosition(_offsetFromIndex(i));
        row->SetShowTextured(true);
        if (std::find(m_inSight.begin(), m_inSight.end(), row) != m_inSight.end()) continue;
        m_inSight.push_back(row);
        getContainer()->addChild(row);
    }
    // Listeners are told only after the whole range is in place.
    for (size_t i = known; i < m_inSight.size(); ++i) _tell(m_intoSight, m_inSight[i]);
}

D_Canvas* D_TableView::_rowInSight(int index) {
    D_Canvas* row = GetItem(index);
    // A row is replaced only if it has no controls, handing on is switched on and another row has
    // left sight. A row that waits in m_left itself is taken back as it is.
    if (!row || !m_handsOnRows || std::erase(m_left, row) || m_left.empty() || !row->GetControls().empty()) return row;
    // When the view moves from rows 0 to 3 to rows 1 to 4 and row 4 is empty, it gets the canvas
    // of row 0, and the empty canvas goes to index 0. The count stays the same, but a canvas can
    // change its index, so callers should not remember it.
    std::swap(m_rows[index], m_rows[GetItemIndex(m_left.back())]);
    m_left.pop_back();
    return m_rows[index];
}

// The row keeps its actions, which go on when it is seen again: a cooldown on it must end some day.
void D_TableView::_leaveSight(D_Canvas* row) {
    row->removeFromParent(false);
    _tell(m_outOfSight, row);
    if (m_handsOnRows)
        m_left.push_back(row);
    else
        row->SetShowTextured(false);
}

void D_TableView::_tell(const std::vector<D_Handler>& listeners, D_Canvas* row) {
    // Goes by index and reads the size each time, because a listener may add another, which can
    // invalidate iterators.
    for (size_t i = 0; i < listeners.size(); ++i) listeners[i](row);
}

void D_TableView::reloadTexture() {
    for (D_Canvas* row : m_inSight) row->reloadTexture();
}

void D_TableView::releaseTexture() {
    for (const Rows* rows : {&m_rows, &m_freeRows})
        for (D_Canvas* row : *rows) row->releaseTexture();
}

void D_TableView::ReflashFont() {
    for (const Rows* rows : {&m_rows, &m_freeRows})
        for (D_Canvas* row : *rows) row->ReflashFont();
}

void D_TableView::setVisible(bool visible) {
    ScrollView::setVisible(visible);
    // Showing the list works out the range afresh. Hiding it empties m_inSight before the
    // listeners hear of it, so that every visible row is added again later.
    if (visible)
        scrollViewDidScroll(this);
    else
        for (D_Canvas* row : std::exchange(m_inSight, {})) _leaveSight(row);
}

void D_TableView::onExit() {
    ScrollView::onExit();
    m_clicked = false;
}

// The list gets touches before the controls in its rows, since they ask whether the list was dragged.
void D_TableView::registerWithTouchDispatcher() {
    const D_Canvas* main = m_host->GetMainCanvas();
    Director::instance()->touches().add(this, main ? main->GetEvtPriority() - 2 : -6, false);
}

bool D_TableView::_canTouch() {
    const D_Canvas* main = m_host->GetMainCanvas();
    // Besides answering, a refusal ends the touches under way. The loop relies on onTouchCancelled
    // taking each touch out of m_touches.
    if (isVisible() && m_enabled && m_host->IsVisibleEx() && (!main || main->IsLayoutEnable())) return true;
    while (!m_touches.empty()) onTouchCancelled(m_touches.back());  // so that the list springs back
    m_dragging = m_touchMoved = false;
    return false;
}

bool D_TableView::onTouchBegan(Touch* touch) {
    const Rect area = m_host->getRectTouch();
    // A touch area without width or height sets no limit.
    const bool hasArea = area.size.width && area.size.height;
    if (!_canTouch() || (hasArea && !area.contains(toNode(touch))) || !ScrollView::onTouchBegan(touch)) return false;
    // The touch is still accepted, so taps work while scrolling is off.
    if (!m_scrollEnabled) m_dragging = false;
    m_dragStart = toNode(touch);
    m_clicked = false;
    return true;
}

void D_TableView::onTouchMoved(Touch* touch) {
    if (!_canTouch()) return;
    if (_contentLength() <= _viewLength()) return ScrollTo(0);
    if (!m_dragging || std::find(m_touches.begin(), m_touches.end(), touch) == m_touches.end()) return;
    const Point point = toNode(touch), way = point - m_dragStart;
    const float threshold = DragDistance * D_UI::m_pThis->GetFixedScale();
    // Once set, the flag survives a finger that comes back to its start. At a scale of 1.5 the
    // threshold is 9.
    m_touchMoved |= std::abs(way.x) >= threshold || std::abs(way.y) >= threshold;
    // The last point is updated even if the finger is outside the view; otherwise the list would
    // jump when it returns.
    Point move = point - std::exchange(m_touchPoint, point);
    if (!viewRect().contains(touch->location)) return;
    (_isVertical() ? move.x : move.y) = 0;
    const Point target = getContentOffset() + move, low = minInset(), high = maxInset();
    setContentOffset({std::max(low.x, std::min(target.x, high.x)), std::max(low.y, std::min(target.y, high.y))});
}

void D_TableView::onTouchEnded(Touch* touch) {
    if (!_canTouch()) return;
    // Asked before the base class handles the end of the touch and can change the state behind the
    // answer.
    m_clicked = isTap();
    ScrollView::onTouchEnded(touch);
    const bool isFromTop = _isVertical() && !_isFromOrigin();
    // With content of 250, rows of 50 and a view of 120, the limit is 155. The top rests at offset
    // -130, so scrollOut is called once the list stands more than half a row, 25, beyond it.
    const int limit = int(_contentLength() + _rowLength() / 2 - _viewLength());
    if (isFromTop && limit < -getContentOffset().y)
        if (const auto scrollOut = m_scrollOut) scrollOut();
}
