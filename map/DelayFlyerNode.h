#pragma once
#include "map/FlyerNode.h"

// A shot that charges before it flies.
class DelayFlyerNode : public FlyerNode {
  public:
    ~DelayFlyerNode() override;
    float MoveTo(float speedFactor, float x, float y) override;
    void stop() override;
    void update(float dt) override;

  private:
    void _stopCharge();
    float m_chargeLeft = 0;  // seconds
    engine::Point m_goal;
};
