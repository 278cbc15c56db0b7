/*
 * Lets an inner canvas of controls scroll inside a view. Changes of content size, view size and
 * bounce type all end in ReflashView, which fits the view to the content and moves it back to its
 * starting position, so an earlier scroll position is lost. The control is a canvas too, so
 * GetControl and RemoveAll deal with both canvases, while Remove takes from the inner one.
 */
#include "uitoolkit/D_ScrollViewEx.h"

#include "uitoolkit/KqScrollViewEx.h"

using namespace engine;

constexpr int ViewMargin = 10;  // points by which the view is wider than the control

D_ScrollViewEx::D_ScrollViewEx(int width, int height)
    : D_Canvas(Kind_ScrollViewEx, width, height),
      m_view(KqScrollViewEx::create(Size(width + ViewMargin, height), this, KqScrollViewEx::BeforeControls)),
      m_content(autorelease(new D_Canvas(width, height))) {
    m_content->SetCanvas(this);
    m_view->setDirection(ScrollView::Direction::Vertical);
    m_view->addChild(m_content);
    addChild(m_view);
}

D_Control* D_ScrollViewEx::GetControl(std::string_view path) {
    // A control of the outer canvas hides one with the same path in the content.
    D_Control* control = D_Canvas::GetControl(path);
    return control ? control : m_content->GetControl(path);
}

void D_ScrollViewEx::setContentSize(Size size) {
    m_content->setContentSize(size);
    ReflashView();
}

void D_ScrollViewEx::setViewSize(Size size) {
    m_view->setViewSize(size);
    ReflashView();
}

Size D_ScrollViewEx::getViewSize() const { return m_view->getViewSize(); }

void D_ScrollViewEx::SetBounceType(E_Bounce_Type type) {
    m_bounceType = type;
    ReflashView();
}

// Shows the top of the content, or its right end.
void D_ScrollViewEx::ReflashView() {
    const ScrollView::Direction direction = m_view->getDirection();
    const bool isVertical = direction == ScrollView::Direction::Vertical;
    const Size content = m_content->getContentSize();
    Size view = m_view->getViewSize();
    if (direction == ScrollView::Direction::Both) {
        m_view->setContentSize(content);
        return m_view->setContentOffset({0, view.height - content.height});
    }
    float& across = isVertical ? view.width : view.height;
    // Across the scrolling direction the view only grows here: content 250 wide turns a vertical
    // view of 210 into 250, and narrower content later leaves it so until setViewSize is called.
    across = std::max(across, std::ceil(isVertical ? content.width : content.height));
    m_view->setViewSize(view);
    m_view->setContentSize(isVertical ? Size(view.width, content.height) : Size(content.width, view.height));
    // A vertical view 300 high has room -200 for content 500 high, and that offset brings the top
    // into sight. Content 100 high has room 200, which lifts it to the top edge.
    const float room = isVertical ? view.height - content.height : view.width - content.width;
    m_view->setBounceable(true);  // so that short content can stand at the top
    m_view->setContentOffset(isVertical ? Point(0, room) : Point(room, 0));
    m_view->setBounceable(m_bounceType == Bounce_Always || (m_bounceType == Bounce_WhenLarger && room < 0));
}

bool D_ScrollViewEx::IsScrollable() const { return m_view->IsScrollable(); }
bool D_ScrollViewEx::IsClicked() const { return m_view->IsClicked(); }
Point D_ScrollViewEx::GetViewOffset() const { return m_view->getContentOffset(); }
void D_ScrollViewEx::AdjustViewOffset(Point offset) { m_view->AdjustOffset(offset); }
void D_ScrollViewEx::ScrollStep(bool forward) { m_view->ScrollStep(forward ? _height() : -_height()); }

void D_ScrollViewEx::RemoveAll() {
    D_Canvas::RemoveAll();
    m_content->RemoveAll();
}

Ptr<D_Control> D_ScrollViewEx::Remove(D_Control* control) {
    // Holds the control while the content lets go of it, so that the caller can still use it.
    Ptr<D_Control> removed = control;
    m_content->RemoveControl(control);
    return removed;
}

void D_ScrollViewEx::ReflashFont() { m_content->ReflashFont(); }

void D_ScrollViewEx::setVisible(bool visible) {
    // Without this test, a second call with true would add the view again.
    if (visible == isVisible()) return;
    D_Canvas::setVisible(visible);
    // m_view keeps hold of the view while it is out of the tree.
    visible ? addChild(m_view) : removeChild(m_view, false);
}

void D_ScrollViewEx::releaseTexture() {
    D_Canvas::releaseTexture();
    m_content->releaseTexture();
}

void D_ScrollViewEx::reloadTexture() {
    if (!m_showTextured || !IsVisibleEx()) return;
    D_Canvas::reloadTexture();
    m_content->reloadTexture();
}
