#pragma once
#include "engine/Sprite.h"
#include "map/ParticleData.h"

// An emitter that throws out small sprites in bursts, as its description says: fragments, sparks, smoke, trails.
class ParticleTool : public engine::SpriteBatch {
  public:
    using Ended = engine::Handler<void(ParticleTool*)>;
    static ParticleTool* create(const ParticleData& data, Ended ended);  // ended: called when the last particle is gone
    ~ParticleTool() override;

    // Particles start and fly in the coordinates of `node`.
    void SetReferenceNode(engine::Node* node) { m_reference = node; }
    void SetLifeBonus(float seconds) { m_lifeBonus = seconds; }
    void Play(int count);
    void Stop() { m_emitTimer = Never; }  // particles in flight end their way
    void update(float dt) override;
    void onEnter() override;

  private:
    static constexpr float Never = -99999, Dead = -1;
    struct ParticleMovePoint;
    explicit ParticleTool(const ParticleData& data);
    void _burst();
    bool _CreateFlag();
    void _InitFlag(ParticleMovePoint& p) const;
    void _aim(ParticleMovePoint& p) const;
    void _ResetFlag(ParticleMovePoint& p) const;
    void _showFrame(ParticleMovePoint& p, int frame) const;
    void _fade(ParticleMovePoint& p, float dt) const;
    void _fly(ParticleMovePoint& p, float dt) const;
    void _hop(ParticleMovePoint& p, float dt) const;

    const ParticleData& m_data;  // owned by the catalogue
    Ended m_ended;
    engine::Weak<engine::Node> m_reference;
    float m_lifeBonus = 0, m_emitTimer = 0;
    int m_capacity = 0;
    bool m_plays = false;
    std::vector<ParticleMovePoint> m_particles;
};
