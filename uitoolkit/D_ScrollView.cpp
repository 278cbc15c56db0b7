/*
 * Puts a canvas of controls into a scrolling, zooming view and passes size, visibility, enabled
 * state and owning canvas on to that inner canvas.
 */
#include "uitoolkit/D_ScrollView.h"

#include "uitoolkit/KqScrollViewEx.h"

using namespace engine;

D_ScrollView::D_ScrollView(int width, int height)
    : D_Control(Kind_ScrollView, width, height), m_content(autorelease(new D_Canvas(width, height))) {
    m_content->SetName("D_ScrollViewContainer");
    m_view = KqScrollViewEx::create(Size(width, height), this, KqScrollViewEx::WithControls, m_content);
    addChild(m_view);
}

void D_ScrollView::setViewContentSize(Size size) { m_content->setContentSize(size); }

void D_ScrollView::CameraMoveTo(Point point, float seconds) {
    const Size view = m_view->getViewSize();
    const Point low = m_view->minContainerOffset(), high = m_view->maxContainerOffset();
    // With a view of 400 by 300, zoom 2 and the point (500, 200), the offset is (-800, -250). It
    // is then held between the container's limits, so a point near the border may not reach the
    // middle.
    const Point offset = Point(view.width, view.height) / 2 - point * m_view->getZoomScale();
    m_view->setContentOffsetInDuration(
        {std::max(low.x, std::min(offset.x, high.x)), std::max(low.y, std::min(offset.y, high.y))}, seconds);
}

bool D_ScrollView::IsClicked() const { return m_view->IsClicked(); }
void D_ScrollView::TakeTouchesFirst() { m_view->registerWithTouchDispatcher(); }

void D_ScrollView::onEnter() {
    D_Control::onEnter();
    TakeTouchesFirst();
}

void D_ScrollView::SetMinScale(float scale) {
    m_view->setMinScale(scale);
    m_view->setZoomScale(m_view->getZoomScale());  // grows to it
}

void D_ScrollView::SetEnabled(bool enabled) {
    D_Control::SetEnabled(enabled);
    m_content->SetEnabled(enabled);
}

// If the control itself refuses the canvas, the content is not given it either.
bool D_ScrollView::SetCanvas(D_Canvas* canvas) { return D_Control::SetCanvas(canvas) && m_content->SetCanvas(canvas); }

void D_ScrollView::setVisible(bool visible) {
    m_content->setVisible(visible);
    D_Control::setVisible(visible);
}
