/*
 * Counts down the flight time and gives what is left to each burst as extra life.
 */
#pragma once
#include "map/CometNode.h"

// A comet whose particles live until it arrives.
class CometNode2 : public CometNode {
  public:
    float MoveTo(float speedFactor, float x, float y) override {
        return m_flightLeft = CometNode::MoveTo(speedFactor, x, y);
    }
    void update(float dt) override {
        // Has to come before the base update, whose bursts ask for _lifeBonus.
        m_flightLeft = std::max(m_flightLeft - dt, 0.f);
        CometNode::update(dt);
    }

  protected:
    float _lifeBonus() const override { return m_flightLeft; }

  private:
    float m_flightLeft = 0;  // seconds
};
