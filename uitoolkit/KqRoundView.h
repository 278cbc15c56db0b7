#pragma once
#include "engine/Action.h"

class D_Control;

class KqRoundViewDelegate {
  public:
    virtual ~KqRoundViewDelegate() = default;
    virtual void relocateNode(const std::vector<engine::Point>& points) = 0;
    virtual void roundViewStartRotate() = 0;
    virtual void roundViewRotating() = 0;
    virtual void roundViewEndRotate() = 0;
};

// A ring of places that the player turns by dragging. At rest, one place stands in front. The ring tells its delegate
// where each place is on the unit circle.
class KqRoundView : public engine::Layer {
  public:
    // `control` decides whether the ring takes touches.
    static KqRoundView* create(float radiusX, float radiusY, float startAngle, float yFactor, const D_Control* control,
                               KqRoundViewDelegate* delegate);
    void AddNewNode(bool place);
    void formatChildrenPlace() { _report(); }
    void setRotateOffset(float angle, bool animated);
    void setRotateOffsetInDuration(float angle, float seconds, bool overshoot);
    float getRotateOffset() const { return m_angle; }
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
    int _slot() const { return m_places ? 360 / m_places : 0; }  // degrees between two places
    int _slotsTurned() const { return m_places ? int(m_angle) / _slot() : 0; }
    float _nearestSlot() const;
    void _turnBy(int slots);
    engine::IntervalAction* _turn(float from, float to, float seconds);
    void _run(std::initializer_list<engine::IntervalAction*> turns);
    void _report();

    int m_places = 0;
    float m_angle = 0, m_startAngle = 0, m_yFactor = 1, m_circumference = 0;
    float m_speed = 0;  // speed of the last drag, in degrees
    bool m_held = false, m_moved = false, m_animating = false;
    engine::Point m_touchPoint;
    const D_Control* m_control = nullptr;
    KqRoundViewDelegate* m_delegate = nullptr;
};
