#include "engine/ScrollView.h"

#include "engine/Log.h"

namespace engine {

ScrollView* ScrollView::create(Size viewSize, Node* container) {
    auto* view = autorelease(new ScrollView);
    view->init(viewSize, container);
    return view;
}
bool ScrollView::init(Size viewSize, Node* container) {
    m_viewSize = viewSize;
    setContainer(container ? container : Node::create());
    return true;
}
ScrollView::~ScrollView() = default;
void ScrollView::setContentOffset(Point, bool, bool) { Unbuilt("ScrollView::setContentOffset"); }
void ScrollView::setContentOffsetInDuration(Point, float) { Unbuilt("ScrollView::setContentOffsetInDuration"); }
Point ScrollView::getContentOffset() const { return m_container->getPosition(); }
void ScrollView::setZoomScale(float, bool) { Unbuilt("ScrollView::setZoomScale"); }
void ScrollView::setZoomScaleInDuration(float, float) { Unbuilt("ScrollView::setZoomScaleInDuration"); }
float ScrollView::getZoomScale() const { return m_container->getScale(); }
Point ScrollView::minContainerOffset() const { return Unbuilt("ScrollView::minContainerOffset"); }
Point ScrollView::maxContainerOffset() const { return Unbuilt("ScrollView::maxContainerOffset"); }
void ScrollView::setMinScrollOffset(Point offset) { m_minScrollOffset = offset; }
void ScrollView::setMaxScrollOffset(Point offset) { m_maxScrollOffset = offset; }
void ScrollView::setViewSize(Size size) { m_viewSize = size; }
void ScrollView::setContainer(Node* container) {
    if (m_container) m_container->removeFromParent();
    m_container = container;
    Layer::addChild(container, 0, -1);
}
void ScrollView::setContentSize(Size size) { m_container->setContentSize(size); }
Size ScrollView::getContentSize() const { return m_container->getContentSize(); }
void ScrollView::stopScrolling() { Unbuilt("ScrollView::stopScrolling"); }
void ScrollView::addChild(Node* child, int z, int tag) { m_container->addChild(child, z, tag); }
bool ScrollView::onTouchBegan(Touch*) { return Unbuilt("ScrollView::onTouchBegan"); }
void ScrollView::onTouchMoved(Touch*) { Unbuilt("ScrollView::onTouchMoved"); }
void ScrollView::onTouchEnded(Touch*) { Unbuilt("ScrollView::onTouchEnded"); }
void ScrollView::onTouchCancelled(Touch*) { Unbuilt("ScrollView::onTouchCancelled"); }
void ScrollView::visit(Renderer& renderer, const Affine& parent) { Layer::visit(renderer, parent); }
Rect ScrollView::viewRect() const { return Unbuilt("ScrollView::viewRect"); }
void ScrollView::relocateContainer(bool) { Unbuilt("ScrollView::relocateContainer"); }
void ScrollView::decelerate(float) { Unbuilt("ScrollView::decelerate"); }
void ScrollView::updateInsets() { Unbuilt("ScrollView::updateInsets"); }

}  // namespace engine
