#pragma once
#include "map/TellingNode.h"

// A node with a particle system from the index kq_data/Plist.data.
class ParticleNode : public OnceTellingNode {
  public:
    void stop() override;
    void ResumeActions() override;
    float MoveTo(float, float x, float y) override;
    void update(float dt) override;
    void PlayEndCallback() override { _tellMoveEnd(); }

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    static constexpr float Endless = -1;
    void _end();
    float m_timeLeft = Endless;
};
