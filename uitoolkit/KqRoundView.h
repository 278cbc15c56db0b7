#pragma once
#include "engine/Action.h"

class KqRoundViewDelegate {
  public:
    virtual ~KqRoundViewDelegate() = default;
    virtual void relocateNode(const std::vector<engine::Point>& points) = 0;
    virtual void roundViewStartRotate() = 0;
    virtual void roundViewRotating() = 0;
    virtual void roundViewEndRotate() = 0;
};

class D_Control;

// A ring of places that is turned by dragging. It reports where each place stands on the unit circle; at rest one of
// them stands at the start angle.
class KqRoundView : public engine::Layer {
  public:
    static KqRoundView* create(float radiusX, float startAngle, float yFactor, D_Control* control,
                               KqRoundViewDelegate* delegate);
    void AddNewNode(bool place);
    void formatChildrenPlace();
    void setRotateOffset(float angle, bool animated);
    float getRotateOffset() const { return m_ring->getRotation(); }
    void setRotateOffsetInDuration(float angle, float seconds, bool overshoot);
    void ClockwiseRotate() { _turnBy(1); }
    void AnticlockwiseRotate() { _turnBy(-1); }
    void relocateContainer(bool animated) { setRotateOffset(_nearestSlot(), animated); }
    void stopScrolling();

    void registerWithTouchDispatcher() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onTouchCancelled(engine::Touch* touch) override;
    void onExit() override;

  private:
    int _slot() const;  // degrees between two places
    float _nearestSlot() const;
    void _turnBy(int slots);
    void _turn(std::initializer_list<engine::IntervalAction*> turns);
    void _fling();
    void _report();
    void _rotating(float);

    bool m_touchDown = false, m_moved = false, m_animating = false;
    float m_speed = 0, m_circumference = 0, m_yFactor = 1, m_startAngle = 0;
    engine::Point m_touchPoint;
    engine::Node* m_ring = nullptr;
    D_Control* m_control = nullptr;
    KqRoundViewDelegate* m_delegate = nullptr;
};
