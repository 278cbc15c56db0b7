#pragma once
#include "map/INode.h"

// Puffs of smoke that rise, grow and fade.
class ChimneyNode : public INode {
  public:
    void stop() override;
    void update(float dt) override;
    void onEnter() override;

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    struct Puff {
        engine::Sprite* sprite;
        float drift;  // to the side, a second
    };
    void _prepare(engine::Sprite* puff) const;
    void _pop();
    const SmokeInfo* m_smoke = nullptr;
    engine::SpriteBatch* m_batch = nullptr;
    std::vector<Puff> m_puffs;
    float m_popTimer = 0;
};
