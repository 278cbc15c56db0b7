#pragma once
#include "map/TellingNode.h"

class ParticleTool;

// A node that fires an emitter once, repeatedly, along a line, or on a flight.
class SimpleParticleNode : public TellingNode {
  public:
    SimpleParticleNode() { setScale(1); }
    float MoveTo(float, float x, float y) override;
    void SetFlyTarget(float x, float y, float seconds);  // in place of the description's
    void update(float dt) override;

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    static constexpr int NoLine = -1;
    struct Flight {
        engine::Point to;
        float seconds = 0;  // 0: it doesn't fly
    };
    void _begin();
    void AddParticle();
    void OnPlayEnd(ParticleTool* tool);
    void _layLine();
    const SimpleParticleInfo* m_info = nullptr;
    Flight m_flight, m_ownFlight;
    engine::Point m_step, m_offset;
    int m_stepsLeft = NoLine, m_pending = 0;
    float m_delayLeft = 0;  // -1: the delay is over
    float m_timer = 0;
    bool m_repeats = false;
};
