#pragma once
#include "map/TellingNode.h"

class ParticleTool;

// A node that fires an emitter once, repeatedly, along a line, or on a flight.
class SimpleParticleNode : public TellingNode {
  public:
    SimpleParticleNode() { setScale(1); }
    float MoveTo(float, float x, float y) override;
    void SetFlyTarget(float x, float y, float seconds);  // for all nodes of this description
    void update(float dt) override;

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    static constexpr int NoLine = -1;
    void _begin();
    void AddParticle();
    void OnPlayEnd(ParticleTool* tool);
    void _layLine();
    SimpleParticleInfo* m_info = nullptr;
    engine::Point m_step, m_offset;
    int m_stepsLeft = NoLine, m_pending = 0;
    float m_delayLeft = 0;  // -1: the delay is over
    float m_timer = 0;
    bool m_repeats = false;
};
