#pragma once
#include "engine/Action.h"
#include "map/CometNode.h"

// A comet that circles endlessly on a circle or a rectangle.
class TrajectoryNode : public CometNode {
  public:
    void PlayWidthRadius(float seconds, float radius, bool counterClockwise);
    void PlayWidthRect(float seconds, float width, float height, bool counterClockwise);
    void ResumeActions() override;

  private:
    bool _start();
    void _follow(engine::IntervalAction* way);
    engine::Ptr<engine::Action> m_way;
};
