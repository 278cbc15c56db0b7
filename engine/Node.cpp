/*
 * Keeps the tree of nodes that makes up a scene: ownership, order, transforms, colours and
 * drawing. A parent holds one reference to each child, while a child's pointer to its parent is
 * plain. onEnter() and onExit() pass through the tree and resume or pause the timers and actions,
 * which are kept by the Director's scheduler and action manager. Setters mark the order of
 * children or the own matrix as outdated, and the work is done later; displayed opacity and colour
 * are passed down at once. visit() then draws a subtree with the world matrix it computes on the
 * way.
 */
#include "engine/Node.h"

#include "engine/Action.h"
#include "engine/Director.h"
#include "engine/Shader.h"

namespace engine {

static Scheduler& scheduler() { return Director::instance()->scheduler(); }
static ActionManager& actions() { return Director::instance()->actions(); }

// Numbers each addition and reordering, so that children with the same z keep the order of their
// arrival.
static u64 s_arrivals = 0;

Node::Node() = default;

Node::~Node() {
    stopAllActions();
    for (Node* child : m_children) child->m_parent = nullptr;  // first, as one may take others away when it ends
    for (Node* child : m_children) child->release();
}

Node* Node::create() { return autorelease(new Node); }

// m_origin holds the share of anchor, scale and rotation in the translation. A move needs just an
// addition, so the matrix isn't marked as outdated.
void Node::setPosition(Point position) {
    m_position = position;
    m_toParent.tx = position.x + m_origin.x;
    m_toParent.ty = position.y + m_origin.y;
}

void Node::setPosition(float x, float y) { setPosition(Point(x, y)); }

void Node::setScale(float scale) {
    m_scaleX = m_scaleY = scale;
    // Marks m_toParent as outdated; updateTransform() computes it anew and takes the mark away.
    // Every setter that affects more than the position has to do this.
    m_turned = true;
}

void Node::setScaleX(float scale) {
    m_scaleX = scale;
    m_turned = true;
}

void Node::setScaleY(float scale) {
    m_scaleY = scale;
    m_turned = true;
}

void Node::setRotation(float degrees) {
    m_rotationX = m_rotationY = degrees;
    m_turned = true;
}

void Node::setRotationX(float degrees) {
    m_rotationX = degrees;
    m_turned = true;
}

void Node::setRotationY(float degrees) {
    m_rotationY = degrees;
    m_turned = true;
}

void Node::setAnchor(Point anchor) {
    m_anchor = anchor;
    m_turned = true;
}

void Node::setIgnoreAnchor(bool ignore) {
    m_ignoreAnchor = ignore;
    m_turned = true;
}

void Node::setContentSize(Size size) {
    m_contentSize = size;
    m_turned = true;
}

void Node::setVisible(bool visible) { m_visible = visible; }
bool Node::isVisibleInTree() const { return m_visible && (!m_parent || m_parent->isVisibleInTree()); }

void Node::addChild(Node* child) { addChild(child, child ? child->m_z : 0); }
void Node::addChild(Node* child, int z) { addChild(child, z, child ? child->m_tag : -1); }

void Node::addChild(Node* child, int z, int tag) {
    if (!child || child == this) return;
    // Retained first, as the old parent may hold the last reference and gives it up in the next
    // line. This reference becomes the new parent's, and removeChild() releases it.
    child->retain();
    // Without cleanup, so that actions and timers survive the move to another parent.
    child->removeFromParent(false);
    child->m_z = z;
    child->m_tag = tag;
    child->m_arrival = ++s_arrivals;
    child->m_parent = this;
    // The child goes to the end, which is wrong only if the last one has a higher z. After z
    // values 0 and 1, another 1 fits, but a 0 calls for sorting.
    m_childrenUnsorted |= !m_children.empty() && m_children.back()->m_z > z;
    m_children.push_back(child);
    // Opacity and colour are passed on before onEnter(), which so finds the displayed values up to
    // date.
    if (isCascadeOpacity()) child->updateDisplayedOpacity(getDisplayedOpacity());
    if (isCascadeColor()) child->updateDisplayedColor(getDisplayedColor());
    if (m_running) child->onEnter();
}

// Gives up the parent's reference only after the child has left completely.
void Node::removeChild(Node* child, bool cleanup) {
    if (!child || child->m_parent != this) return;
    Busy busy(this);
    if (child->m_running) child->onExit();
    if (cleanup) child->cleanup();
    // Searched only now, because onExit() and cleanup() may have changed the list. The search runs
    // from the back, where removeAllChildren() takes its children; next() and base() turn the
    // reverse iterator into one for erase().
    const auto place = std::find(m_children.rbegin(), m_children.rend(), child);
    // The child was taken out during those calls, and its reference has been released already.
    if (place == m_children.rend()) return;
    m_children.erase(std::next(place).base());
    child->m_parent = nullptr;
    child->release();
}

void Node::removeChildByTag(int tag, bool cleanup) { removeChild(getChildByTag(tag), cleanup); }

void Node::removeAllChildren(bool cleanup) {
    Busy busy(this);
    while (!m_children.empty()) removeChild(m_children.back(), cleanup);
}

// The parent's reference may be the last one, so the node may be gone when this returns.
void Node::removeFromParent(bool cleanup) {
    if (m_parent) m_parent->removeChild(this, cleanup);
}

void Node::reorderChild(Node* child, int z) {
    child->m_z = z;
    // The new number places the child behind its siblings with the same z. setZ() with an
    // unchanged z returns earlier and keeps the place.
    child->m_arrival = ++s_arrivals;
    m_childrenUnsorted = true;
}

void Node::setZ(int z) {
    if (z == m_z) return;
    if (m_parent)
        m_parent->reorderChild(this, z);
    else
        m_z = z;
}

Node* Node::getChildByTag(int tag) const {
    const auto child = std::find_if(m_children.begin(), m_children.end(), [&](Node* c) { return c->m_tag == tag; });
    return child == m_children.end() ? nullptr : *child;
}

// The reference is to the list itself: adding or removing children during a loop over it
// invalidates the iterators.
const std::vector<Node*>& Node::getChildren() {
    sortChildren();
    return m_children;
}

void Node::sortChildren() {
    if (!m_childrenUnsorted) return;
    m_childrenUnsorted = false;
    // No two children share an arrival number, so the result is definite although std::sort()
    // isn't stable.
    std::sort(m_children.begin(), m_children.end(),
              [](Node* a, Node* b) { return a->m_z != b->m_z ? a->m_z < b->m_z : a->m_arrival < b->m_arrival; });
}

// Children may come, go and change places while they enter. Then the search for the next child starts again.
void Node::onEnter() {
    Busy busy(this);
    // Set before the loop: addChild() then enters new children itself, and the check of the
    // child's m_running keeps them from entering twice.
    m_running = true;
    scheduler().resume(this);
    actions().resume(this);
    for (size_t i = 0; m_running && i < m_children.size();) {
        Node* child = m_children[i];
        if (!child->m_running) child->onEnter();
        // If the child at index 2 removes itself, another one stands there or the list has ended,
        // and the search starts again at 0. Children that have entered are skipped.
        i = i < m_children.size() && m_children[i] == child ? i + 1 : 0;
    }
}

void Node::onExit() {
    Busy busy(this);
    // Cleared first, so that a child added during the loop doesn't enter. Timers and actions are
    // only paused here; cleanup() ends them.
    m_running = false;
    scheduler().pause(this);
    actions().pause(this);
    for (size_t i = 0; !m_running && i < m_children.size();) {
        Node* child = m_children[i];
        if (child->m_running) child->onExit();
        i = i < m_children.size() && m_children[i] == child ? i + 1 : 0;
    }
}

void Node::cleanup() {
    stopAllActions();
    unscheduleAll();
    for (size_t i = 0; i < m_children.size(); ++i) m_children[i]->cleanup();
}

void Node::setOpacity(u8 opacity) {
    m_opacity = opacity;
    updateDisplayedOpacity(m_parent && m_parent->isCascadeOpacity() ? m_parent->getDisplayedOpacity() : 255);
}

void Node::updateDisplayedOpacity(u8 parentOpacity) {
    // The product is computed as int and rounded down: 128 under a parent with 128 gives 16384 /
    // 255 = 64.
    m_displayedOpacity = m_opacity * parentOpacity / 255;
    if (!isCascadeOpacity()) return;
    for (Node* child : m_children) child->updateDisplayedOpacity(m_displayedOpacity);
}

void Node::setCascadeOpacity(bool cascade) {
    m_cascadeOpacity = cascade;
    // Without cascading, the children are computed as if under a parent of full opacity.
    // updateDisplayedOpacity() then stops at this node and leaves them so.
    for (Node* child : m_children) child->updateDisplayedOpacity(cascade ? m_displayedOpacity : 255);
}

void Node::setColor(Color color) {
    m_color = color;
    updateDisplayedColor(m_parent && m_parent->isCascadeColor() ? m_parent->getDisplayedColor() : Color());
}

void Node::updateDisplayedColor(Color parent) {
    // Each channel is scaled like the opacity: 200 under a parent's 51 gives 40.
    m_displayedColor = Color(m_color.r * parent.r / 255, m_color.g * parent.g / 255, m_color.b * parent.b / 255);
    if (!isCascadeColor()) return;
    for (Node* child : m_children) child->updateDisplayedColor(m_displayedColor);
}

void Node::setCascadeColor(bool cascade) {
    m_cascadeColor = cascade;
    for (Node* child : m_children) child->updateDisplayedColor(cascade ? m_displayedColor : Color());
}

// The x axis turns by rotation Y, the y axis by rotation X.
void Node::updateTransform() const {
    // Negative because y grows upwards and positive degrees turn clockwise: at 90 degrees the x
    // axis points to (0, -1).
    constexpr float Radians = -3.14159265f / 180;
    Affine& t = m_toParent;
    t.a = m_scaleX, t.b = 0, t.c = 0, t.d = m_scaleY;
    if (m_rotationX || m_rotationY) {
        t.a = std::cos(m_rotationY * Radians) * m_scaleX;
        t.b = std::sin(m_rotationY * Radians) * m_scaleX;
        t.c = -std::sin(m_rotationX * Radians) * m_scaleY;
        t.d = std::cos(m_rotationX * Radians) * m_scaleY;
    }
    const Point anchor = getAnchorInPoints();
    // Shifts the node so that its anchor lands on the position. With a size of 100 x 50, the
    // anchor in the middle and scale 2, this is (-100, -50).
    m_origin = Point(-t.a * anchor.x - t.c * anchor.y, -t.b * anchor.x - t.d * anchor.y);
    // Scale and rotation still work around the anchor, but an unscaled, unturned node has its
    // lower left corner at the position. In the example above, the origin becomes (-50, -25).
    if (m_ignoreAnchor) m_origin += anchor;
    t.tx = m_position.x + m_origin.x;
    t.ty = m_position.y + m_origin.y;
    m_turned = false;
}

// Multiplies the matrices up to the root at each call, so it is also right before the next visit()
// renews m_world.
Affine Node::nodeToWorld() const { return m_parent ? m_parent->nodeToWorld() * nodeToParent() : nodeToParent(); }

Rect Node::boundingBox() const { return nodeToParent()(Rect(Point(), m_contentSize)); }

Action* Node::runAction(Action* action) {
    // Starts paused if the node isn't running; onEnter() resumes it. The same holds for schedule()
    // and scheduleUpdate().
    actions().add(action, this, !m_running);
    return action;
}

void Node::stopActionByTag(int tag) { actions().removeByTag(tag, this); }
void Node::stopAllActions() {
    if (m_actions) actions().removeAll(this);
}
Action* Node::getActionByTag(int tag) const { return actions().find(tag, this); }
int Node::runningActions() const { return actions().count(this); }

void Node::schedule(Scheduler::Tick tick, float interval, int repeat, float delay) {
    scheduler().schedule(this, tick, interval, repeat, delay, !m_running);
}
void Node::unschedule(Scheduler::Tick tick) { scheduler().unschedule(this, tick); }
void Node::scheduleUpdate() { scheduler().scheduleUpdate(this, !m_running); }
void Node::unscheduleUpdate() { scheduler().unscheduleUpdate(this); }
void Node::unscheduleAll() { scheduler().unscheduleAll(this); }

// Children with a z below 0 are drawn under this node.
void Node::visit(Renderer& renderer, const Affine& parent) {
    // Hides the whole subtree, since the children are reached only from here.
    if (!m_visible) return;
    m_world = parent * nodeToParent();
    if (m_children.empty()) return draw(renderer);
    // The split below relies on the order: the first child with a z of 0 or more ends the first
    // loop, and all after it are drawn above this node.
    sortChildren();
    size_t i = 0;
    for (; i < m_children.size() && m_children[i]->m_z < 0; ++i) m_children[i]->visit(renderer, m_world);
    draw(renderer);
    for (; i < m_children.size(); ++i) m_children[i]->visit(renderer, m_world);
}

void Node::setShader(Shader* shader) { m_shader = shader; }

ColorRect* ColorRect::create(Color color, u8 opacity, Size size) {
    auto* rect = autorelease(new ColorRect);
    rect->setColor(color);
    rect->setOpacity(opacity);
    rect->setContentSize(size);
    return rect;
}

void ColorRect::draw(Renderer& renderer) {
    const auto tint = vertexColor(getDisplayedColor(), getDisplayedOpacity());
    const auto corner = [&](float x, float y) {
        // The corners are turned into world coordinates here, so the renderer gets finished
        // vertices.
        const Point p = m_world(Point(x, y));
        return Vertex{p.x, p.y, tint, 0, 0};
    };
    const Size size = getContentSize();
    renderer.quad({corner(0, 0), corner(size.width, 0), corner(0, size.height), corner(size.width, size.height)},
                  nullptr, {}, getShader());
}

Layer* Layer::create() { return autorelease(new Layer); }

// ~Node() doesn't call onExit(), so a layer that ends while it is running is taken from the
// dispatcher here.
Layer::~Layer() { Director::instance()->touches().remove(this); }

void Layer::setTouchEnabled(bool enabled) {
    if (m_touchEnabled == enabled) return;
    m_touchEnabled = enabled;
    // A layer outside the running scene only remembers the wish; onEnter() registers it later.
    if (!isRunning()) return;
    if (enabled)
        registerWithTouchDispatcher();
    else
        Director::instance()->touches().remove(this);
}

void Layer::registerWithTouchDispatcher() { Director::instance()->touches().add(this, 0, false); }

void Layer::onEnter() {
    if (m_touchEnabled) registerWithTouchDispatcher();  // before the children, so that they get touches first
    Node::onEnter();
}

void Layer::onExit() {
    if (m_touchEnabled) Director::instance()->touches().remove(this);
    Node::onExit();
}

}  // namespace engine
