#pragma once
#include "engine/Action.h"

// An action that circles around the place where the target stood at first.
class CircularAction : public engine::IntervalAction {
  public:
    static CircularAction* create(float duration, float radius, float startDegrees, bool counterClockwise);
    void start(engine::Node* target) override;
    void update(float progress) override;

  private:
    CircularAction(float duration, float radius, float startAngle, bool counterClockwise)
        : IntervalAction(duration), m_radius(radius), m_startAngle(startAngle), m_counterClockwise(counterClockwise) {}
    float m_radius, m_startAngle;
    bool m_counterClockwise;
    std::optional<engine::Point> m_center;
};

// An endless action that can be ended so that a changed colour returns to the old one.
class CustomRepeatForever : public engine::RepeatForever {
  public:
    using RepeatForever::RepeatForever;
    void step(float dt) override;
    void StopFlashing();
    bool isDone() const override { return m_done; }

  private:
    bool m_done = false;
};
