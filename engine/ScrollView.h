#pragma once
#include "engine/Node.h"

namespace engine {

class ScrollView;

class ScrollViewDelegate {
  public:
    virtual ~ScrollViewDelegate() = default;
    virtual void scrollViewDidScroll(ScrollView*) {}
    virtual void scrollViewDidZoom(ScrollView*) {}
};

// A window onto a container, which the player drags, throws and pinches. The offset is the container's position.
class ScrollView : public Layer {
  public:
    enum class Direction { Horizontal = 0, Vertical = 1, Both = 2 };

    static ScrollView* create(Size viewSize, Node* container = nullptr);
    bool init(Size viewSize, Node* container = nullptr);

    // An animated change takes 0.15 s. An offset set at once is kept within the limits if the view doesn't bounce, or
    // if it has scroll offsets of its own; during a drag these count only with `force`.
    void setContentOffset(Point offset, bool animated = false, bool force = false);
    void setContentOffsetInDuration(Point offset, float seconds);
    Point getContentOffset() const;
    void setZoomScale(float scale, bool animated = false);
    void setZoomScaleInDuration(float scale, float seconds);
    float getZoomScale() const;
    void setMinScale(float scale) { m_minScale = scale; }
    void setMaxScale(float scale) { m_maxScale = scale; }
    float getMinScale() const { return m_minScale; }
    virtual Point minContainerOffset() const;  // content smaller than the view may stand anywhere inside it
    virtual Point maxContainerOffset() const;
    // An offset that is added to the container's own limits.
    void setMinScrollOffset(Point offset) { m_minScrollOffset = offset; }
    void setMaxScrollOffset(Point offset) { m_maxScrollOffset = offset; }

    void setViewSize(Size size);
    Size getViewSize() const { return m_viewSize; }
    void setContainer(Node* container);
    Node* getContainer() const { return m_container; }
    void setContentSize(Size size) override;  // sets the container's size
    Size getContentSize() const;              // the container's size
    void setDirection(Direction direction) { m_direction = direction; }
    Direction getDirection() const { return m_direction; }
    void setBounceable(bool bounceable) { m_bounceable = bounceable; }
    bool isBounceable() const { return m_bounceable; }
    void setClipping(bool clips) { m_clips = clips; }
    void setDelegate(ScrollViewDelegate* delegate) { m_delegate = delegate; }
    void setOffsetChangesAllowed(bool allowed) { m_offsetChangesAllowed = allowed; }
    void setZoomChangesAllowed(bool allowed) { m_zoomChangesAllowed = allowed; }
    bool isTouchMoved() const { return m_touchMoved; }
    void stopScrolling();  // halts slowing down, springing back and animated offsets

    void addChild(Node* child, int z, int tag) override;  // adds the child to the container
    using Layer::addChild;
    bool onTouchBegan(Touch* touch) override;
    void onTouchMoved(Touch* touch) override;
    void onTouchEnded(Touch* touch) override;
    void onTouchCancelled(Touch* touch) override;
    void onExit() override;
    void visit(Renderer& renderer, const Affine& parent) override;

  protected:
    Rect viewRect() const;  // in the window
    // How far a drag may move the container: if the view bounces, a little beyond its limits.
    Point minInset() const;
    Point maxInset() const;

    // For subclasses with touch handling of their own. The container's speed is measured while m_dragging is set,
    // whatever moves it.
    std::vector<Touch*> m_touches;  // fingers that are down
    bool m_dragging = false, m_touchMoved = false;
    Point m_touchPoint;       // the drag's last point or the pinch's middle, in this node
    float m_touchLength = 0;  // distance between the pinching fingers, in the container; 0: no pinch
    // As a finger is lifted. One that stopped the container in full flight was meant for nothing on it.
    bool isTap() const { return m_touches.size() == 1 && !m_touchMoved && !m_caught; }

  private:
    Point bounded(Point offset) const;
    void moveContainer(Point offset);
    void measure(float dt);
    void slowDown(float dt);
    void springBack();
    void untrack(Touch* touch);

    Size m_viewSize;
    Node* m_container = nullptr;
    ScrollViewDelegate* m_delegate = nullptr;
    Direction m_direction = Direction::Both;
    bool m_bounceable = true, m_clips = true;
    bool m_offsetChangesAllowed = true, m_zoomChangesAllowed = true;
    bool m_telling = false;  // true while the delegate is told that the container has moved
    bool m_caught = false;   // true if the first finger stopped the container in full flight
    float m_minScale = 1, m_maxScale = 1;
    std::optional<Point> m_minScrollOffset, m_maxScrollOffset;
    Point m_velocity, m_dragged;  // m_velocity: a second; m_dragged: since the last frame
    Point m_home;                 // the place to which content smaller than the view returns
};

}  // namespace engine
