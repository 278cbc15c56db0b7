/*
 * Lets the content of a control be dragged and remembers whether the last accepted touch was a
 * tap. The control is asked at the start of a touch and again at its end. The bounce switch starts
 * off, so the owner must turn it on before AdjustOffset and ScrollStep have an effect.
 */
#include "uitoolkit/KqScrollViewEx.h"

#include "engine/Director.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

KqScrollViewEx* KqScrollViewEx::create(Size viewSize, D_Control* control, Order order, Node* container) {
    auto* view = autorelease(new KqScrollViewEx);
    view->m_control = control;
    view->m_order = order;
    view->init(viewSize, container);
    view->setBounceable(false);
    return view;
}

void KqScrollViewEx::AdjustOffset(Point offset) {
    if (!IsScrollable()) return;
    setBounceable(false);  // without bounce the offset stays within its bounds
    setContentOffset(offset);
    setBounceable(true);
}

void KqScrollViewEx::registerWithTouchDispatcher() {
    const D_Canvas* main = m_control->GetMainCanvas();
    // BeforeControls puts -6 in place of the control's priority. With a main canvas of priority
    // -10 the sum is -6 - 10 + 4 = -12; without one it stays -6.
    const int priority = m_order == BeforeControls ? -6 : m_control->GetEvtPriority();
    Director::instance()->touches().add(this, priority + (main ? main->GetEvtPriority() + 4 : 0), false);
}

bool KqScrollViewEx::_canTouch() const { return isVisible() && m_control->IsEnabled() && m_control->IsFrameEnable(); }

bool KqScrollViewEx::onTouchBegan(Touch* touch) {
    if (!_canTouch() || !ScrollView::onTouchBegan(touch)) return false;
    m_clicked = false;
    return true;
}

// Content that fits doesn't move, but a drag over it isn't a tap.
void KqScrollViewEx::onTouchMoved(Touch* touch) {
    const Size content = getContentSize(), view = getViewSize();
    const bool fits = content.width <= view.width && content.height <= view.height;
    const Point offset = getContentOffset();
    // The base class must see the move even if nothing may scroll, so the offset is put back
    // afterwards.
    ScrollView::onTouchMoved(touch);
    if (!IsScrollable() && fits) setContentOffset(offset);
}

void KqScrollViewEx::onTouchEnded(Touch* touch) {
    // If the control was disabled during the touch, the touch is cancelled and m_clicked stays
    // false.
    if (!_canTouch()) return onTouchCancelled(touch);
    if (isTap()) m_clicked = true;
    ScrollView::onTouchEnded(touch);
}
