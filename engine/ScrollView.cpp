/*
 * Scrolls a container node behind a fixed view. Drags, pinches, setters and animations all move it
 * through moveContainer, which also tells the delegate and, during a drag, adds up the distance
 * that measure turns into a velocity. When the last finger is lifted, slowDown carries the
 * container on with that velocity until it is slow, and springBack then glides it back within its
 * limits. A new touch or a new offset from outside calls stopScrolling first, so that two
 * movements don't compete.
 */
#include "engine/ScrollView.h"

#include "engine/Action.h"
#include "engine/Director.h"

namespace engine {

static constexpr int GlideTag = -4711, ZoomTag = -4712;
static constexpr float GlideSeconds = 0.15f;

ScrollView* ScrollView::create(Size viewSize, Node* container) {
    auto* view = autorelease(new ScrollView);
    view->init(viewSize, container);
    return view;
}

bool ScrollView::init(Size viewSize, Node* container) {
    // From here on there is a container, which addChild and the methods for size, offset and scale
    // use without a test.
    setContainer(container ? container : Node::create());
    setViewSize(viewSize);
    setTouchEnabled(true);
    return true;
}

void ScrollView::setContainer(Node* container) {
    if (!container || container == m_container) return;
    if (m_container) removeChild(m_container);
    m_container = container;
    container->setIgnoreAnchor(false);
    container->setAnchor({});
    // The class's own addChild would add the container to itself.
    Layer::addChild(container, 0, container->getTag());
}

void ScrollView::addChild(Node* child, int z, int tag) { m_container->addChild(child, z, tag); }

void ScrollView::setViewSize(Size size) {
    m_viewSize = size;
    // Sizes this node; the override below sizes the container.
    Layer::setContentSize(size);
}

void ScrollView::setContentSize(Size size) { m_container->setContentSize(size); }
Size ScrollView::getContentSize() const { return m_container->getContentSize(); }

// The view's size minus the content's; negative if the content is larger.
static Point room(Size view, const Node* container) {
    const Size content = container->getContentSize();
    return {view.width - content.width * container->getScaleX(), view.height - content.height * container->getScaleY()};
}

// In a view 300 wide, content 500 wide has room -200, so its offset runs from -200, with the right
// edges together, to 0. Content 100 wide may stand from 0 to 200.
Point ScrollView::minContainerOffset() const {
    const Point free = room(m_viewSize, m_container);
    return Point(std::min(free.x, 0.f), std::min(free.y, 0.f)) + m_minScrollOffset.value_or(Point());
}

Point ScrollView::maxContainerOffset() const {
    const Point free = room(m_viewSize, m_container);
    return Point(std::max(free.x, 0.f), std::max(free.y, 0.f)) + m_maxScrollOffset.value_or(Point());
}

// A view 300 wide lets a drag go 60 beyond either limit.
static Point slack(Size view, bool bounces) { return bounces ? Point(view.width, view.height) * 0.2f : Point(); }
Point ScrollView::minInset() const { return minContainerOffset() - slack(m_viewSize, m_bounceable); }
Point ScrollView::maxInset() const { return maxContainerOffset() + slack(m_viewSize, m_bounceable); }

// If low lies above high, low wins, as it is applied last.
static Point between(Point low, Point p, Point high) {
    return {std::max(low.x, std::min(p.x, high.x)), std::max(low.y, std::min(p.y, high.y))};
}

Point ScrollView::bounded(Point offset) const { return between(minContainerOffset(), offset, maxContainerOffset()); }

Rect ScrollView::viewRect() const { return nodeToWorld()(Rect(Point(), m_viewSize)); }

Point ScrollView::getContentOffset() const { return m_container->getPosition(); }

void ScrollView::setContentOffset(Point offset, bool animated, bool force) {
    if (!m_offsetChangesAllowed) return;
    if (animated) return setContentOffsetInDuration(offset, GlideSeconds);
    const bool isLimited = m_minScrollOffset || m_maxScrollOffset;
    if (!m_bounceable || (isLimited && (force || !m_dragging))) offset = bounded(offset);
    // A delegate may correct the offset while it is told of a movement. That must not stop the
    // movement, nor change the place to which small content returns.
    if (!m_dragging && !m_telling) {
        stopScrolling();
        m_home = offset;
    }
    moveContainer(offset);
}

void ScrollView::setContentOffsetInDuration(Point offset, float seconds) {
    if (seconds <= 0) return setContentOffset(offset);
    if (!m_offsetChangesAllowed) return;
    stopScrolling();
    m_home = offset;
    const Point from = getContentOffset();
    Action* glide = act::sineOut(act::during(seconds, [=, this](float progress) {
        // Checked at each step, as a drag may begin or changes be forbidden while the glide runs.
        if (m_dragging || !m_offsetChangesAllowed) return stopActionByTag(GlideTag);
        const Point now = from + (offset - from) * progress;
        // Goes past setContentOffset, which would stop this glide.
        moveContainer(m_bounceable ? now : bounded(now));
    }));
    glide->setTag(GlideTag);
    runAction(glide);
}

void ScrollView::moveContainer(Point offset) {
    if (m_dragging) {
        // Several moves may come within one frame, so they are summed until measure takes them.
        // Scheduling it again adds no second call.
        m_dragged += offset - getContentOffset();
        schedule({this, &ScrollView::measure});
    }
    m_container->setPosition(offset);
    if (!m_delegate) return;
    // The delegate may move the container again from its callback. Restoring the old value keeps
    // the flag set until the outermost call is done.
    const bool outer = std::exchange(m_telling, true);
    m_delegate->scrollViewDidScroll(this);
    m_telling = outer;
}

float ScrollView::getZoomScale() const { return m_container->getScale(); }

// Keeps the pinch's middle in its place on the screen, or else the view's middle.
void ScrollView::setZoomScale(float scale, bool animated) {
    if (animated) return setZoomScaleInDuration(scale, GlideSeconds);
    const float before = getZoomScale();
    scale = std::max(m_minScale, std::min(scale, m_maxScale));
    if (!m_zoomChangesAllowed || scale == before) return;
    const Point middle = m_touchLength > 0 ? m_touchPoint : Point(m_viewSize.width, m_viewSize.height) / 2;
    // With the middle at 100, offset 20 and the scale going from 1 to 2, the offset becomes 100 -
    // 80 * 2 = -60. The content's point 80 was at 100 and is there again, at -60 + 160.
    const Point offset = middle - (middle - getContentOffset()) * (scale / before);
    // Comes before the offset is set, as the limits for the offset depend on the scale.
    m_container->setScale(scale);
    if (m_delegate) m_delegate->scrollViewDidZoom(this);
    setContentOffset(offset);
}

void ScrollView::setZoomScaleInDuration(float scale, float seconds) {
    stopActionByTag(ZoomTag);
    if (seconds <= 0) return setZoomScale(scale);
    const float from = getZoomScale();
    Action* zoom = act::during(seconds, [=, this](float progress) { setZoomScale(from + (scale - from) * progress); });
    zoom->setTag(ZoomTag);
    runAction(zoom);
}

void ScrollView::stopScrolling() {
    stopActionByTag(GlideTag);
    unschedule({this, &ScrollView::measure});
    unschedule({this, &ScrollView::slowDown});
    m_velocity = m_dragged = {};
}

// A finger that rests before it is lifted doesn't throw the container, but the movement of its last frame still counts.
void ScrollView::measure(float dt) {
    const Point dragged = std::exchange(m_dragged, {});
    // Smooths the speed over frames: 10 units in 0.02 s are 500 a second, which takes the velocity
    // from 0 to 300 and then to 420. With a finger down, a frame without movement leaves 0.4 of
    // it; with none, the velocity stays.
    if (dt > 0 && (m_dragging || !(dragged == Point()))) m_velocity = m_velocity * 0.4f + dragged / dt * 0.6f;
    if (!m_dragging) unschedule({this, &ScrollView::measure});
}

void ScrollView::slowDown(float dt) {
    if (dt <= 0) return;
    const Point offset = getContentOffset(), next = between(minInset(), offset + m_velocity * dt, maxInset());
    const bool isOutside = !(bounded(next) == next);
    // Taken from the distance really moved, so it drops to 0 on an axis where the inset stops the
    // container. Within the limits about 5% is left after a second; beyond them, 37% after just
    // 0.05 s.
    m_velocity = (next - offset) / dt * std::exp((isOutside ? -20 : -3) * dt);
    constexpr float Slowest = 20;
    if (m_velocity.length() < Slowest) return springBack();
    moveContainer(next);
}

void ScrollView::springBack() {
    stopScrolling();
    const Point offset = getContentOffset(), free = room(m_viewSize, m_container);
    // On an axis where the content is smaller than the view, it returns to its home; on the other
    // it stays where it is, or goes to the nearest limit.
    const Point target = bounded({free.x > 0 ? m_home.x : offset.x, free.y > 0 ? m_home.y : offset.y});
    if (!(target == offset)) setContentOffset(target, true);
}

// Players tap on a list that crawls on as if it stood.
static bool isFast(Point velocity) { return velocity.length() > Director::instance()->getWinSize().height / 4; }

static Point middle(const std::vector<Touch*>& touches) { return (touches[0]->location + touches[1]->location) / 2; }

bool ScrollView::onTouchBegan(Touch* touch) {
    // The finger is known, so it was lifted unnoticed, for example while a subclass took no touches.
    if (std::erase(m_touches, touch) && m_touches.empty()) m_touchMoved = false;
    // Two fingers at most, and no second one once the first has begun to drag.
    if (!isVisibleInTree() || m_touches.size() >= 2 || m_touchMoved || !viewRect().contains(touch->location))
        return false;
    m_touches.push_back(touch);
    // Set for one finger only; a second one turns the drag into a pinch.
    m_dragging = m_touches.size() == 1;
    if (m_dragging) {
        // Must be read before stopScrolling clears the velocity.
        m_caught = isFast(m_velocity);
        stopScrolling();
        m_touchPoint = toNode(touch);
        m_touchLength = 0;
    } else {
        stopActionByTag(ZoomTag);  // from now on the fingers zoom
        m_touchPoint = toNode(middle(m_touches));
        m_touchLength = m_container->toNode(m_touches[0]).distance(m_container->toNode(m_touches[1]));
    }
    return true;
}

void ScrollView::onTouchMoved(Touch* touch) {
    if (std::find(m_touches.begin(), m_touches.end(), touch) == m_touches.end()) return;
    if (m_touches.size() == 2) {
        if (m_touchLength <= 0) return;
        const float length = m_container->toNode(m_touches[0]).distance(m_container->toNode(m_touches[1]));
        const Point move = toNode(middle(m_touches)) - m_touchPoint;
        m_touchPoint += move;
        setContentOffset(getContentOffset() + move);
        // The length is measured in the container, so it shrinks as the scale grows. Fingers that
        // were 100 apart and are now 150 raise the scale by half, after which they are 100 apart
        // again. So m_touchLength stays as it was at the pinch's start.
        setZoomScale(getZoomScale() * length / m_touchLength);
        return;
    }
    if (!m_dragging) return;
    const Point point = toNode(touch);
    Point move = point - m_touchPoint;
    if (m_direction == Direction::Horizontal) move.y = 0;
    if (m_direction == Direction::Vertical) move.x = 0;
    if (!m_touchMoved) {
        // In a window 640 wide, a finger may stray 10 units along each axis and still tap.
        // Movement across the scrolling direction was zeroed above and doesn't count.
        const float threshold = Director::instance()->getWinSize().width / 64;
        if (std::abs(move.x) <= threshold && std::abs(move.y) <= threshold) return;
        m_touchMoved = true;
        // The drag starts from here, or else the container would jump by the threshold.
        move = {};
    }
    m_touchPoint = point;
    setContentOffset(between(minInset(), getContentOffset() + move, maxInset()));
}

void ScrollView::onTouchEnded(Touch* touch) { untrack(touch); }

void ScrollView::onTouchCancelled(Touch* touch) {
    untrack(touch);
    // Drops the speed measured so far. If this was the last finger, slowDown is scheduled all the
    // same and brings the container back within its limits.
    m_velocity = {};
}

void ScrollView::untrack(Touch* touch) {
    if (!std::erase(m_touches, touch)) return;
    m_touchLength = 0;
    // After a pinch the remaining finger drags on; lifting it isn't a tap.
    m_dragging = m_touchMoved = !m_touches.empty();
    // Measures on from the remaining finger; from the pinch's middle, the container would jump.
    if (m_dragging)
        m_touchPoint = toNode(m_touches[0]);
    else
        schedule({this, &ScrollView::slowDown});
}

void ScrollView::onExit() {
    Layer::onExit();
    // Later moves and ends of these fingers are ignored, as they are no longer in the list.
    m_touches.clear();
    m_dragging = m_touchMoved = false;
    m_touchLength = 0;
    stopScrolling();
}

void ScrollView::visit(Renderer& renderer, const Affine& parent) {
    if (!isVisible()) return;
    if (m_clips) renderer.pushClip((parent * nodeToParent())(Rect(Point(), m_viewSize)));
    Layer::visit(renderer, parent);
    if (m_clips) renderer.popClip();
}

}  // namespace engine
