/*
 * Converts points between screen and map, and adds a touch lock, a test for pinching and a spring
 * back from too much zoom to the scrolling view.
 */
#include "map/IScrollView.h"

using engine::Point;

IScrollView* IScrollView::create(engine::Size viewSize) {
    auto* view = engine::autorelease(new IScrollView);
    view->init(viewSize);
    return view;
}

// With the content at 100 and a zoom of 0.5, screen position 150 is 100 on the map.
Point IScrollView::GetTouchePoint(Point screen) const { return (screen - getContentOffset()) / getZoomScale(); }
Point IScrollView::GetScenePoint(Point map) const { return map * getZoomScale() + getContentOffset(); }

void IScrollView::StopScrolling() {
    getContainer()->stopAllActions();
    stopScrolling();
}

bool IScrollView::onTouchBegan(engine::Touch* touch) {
    if (!m_acceptsTouches) return false;
    m_touchMoved = false;  // with a second finger a drag becomes a pinch
    if (!ScrollView::onTouchBegan(touch)) return false;
    if (m_touches.size() == 2) m_firstSpread = _spread();
    return true;
}

// Two thumbs that tap in turn tremble a little.
bool IScrollView::IsPinching() const {
    // In a view 1280 wide the spread must change by more than 10.
    return m_touches.size() == 2 && std::abs(_spread() - m_firstSpread) > getViewSize().width / 128;
}

void IScrollView::onTouchEnded(engine::Touch* touch) {
    constexpr float SpringSeconds = 0.5f;
    if (getZoomScale() > zoomCeiling) setZoomScaleInDuration(zoomCeiling, SpringSeconds);
    if (!std::exchange(m_releaseWithoutInertia, false)) return ScrollView::onTouchEnded(touch);
    // The base class doesn't see this release, so the touch and drag state is cleared here.
    std::erase(m_touches, touch);
    if (m_touches.empty()) m_dragging = m_touchMoved = false;
}
