#pragma once
#include "engine/Sprite.h"

namespace engine {

// The values of a particle property list, named after its keys.
struct ParticleConfig {
    int maxParticles = 0;
    float angle = 0, angleVariance = 0, duration = -1;  // -1: endless
    Blend blend;
    ColorF startColor, startColorVariance, finishColor, finishColorVariance;
    float startParticleSize = 0, startParticleSizeVariance = 0, finishParticleSize = 0, finishParticleSizeVariance = 0;
    Point sourcePosition, sourcePositionVariance;
    float rotationStart = 0, rotationStartVariance = 0, rotationEnd = 0, rotationEndVariance = 0;
    int emitterType = 0;  // 0 gravity, 1 radius
    Point gravity;
    float speed = 0, speedVariance = 0, radialAcceleration = 0, radialAccelVariance = 0;
    float tangentialAcceleration = 0, tangentialAccelVariance = 0;
    bool rotationIsDir = false;
    float maxRadius = 0, maxRadiusVariance = 0, minRadius = 0, rotatePerSecond = 0, rotatePerSecondVariance = 0;
    float particleLifespan = 0, particleLifespanVariance = 0;
    std::string textureFileName;

    bool readFile(const std::string& plist);
};

class ParticleSystem : public Node {
  public:
    static ParticleSystem* create(const std::string& plist);  // null if the file or its texture is missing
    static ParticleSystem* create(const ParticleConfig& config, Texture* texture);
    // The system removes itself when its last particle is gone.
    void setAutoRemove(bool remove) { m_autoRemove = remove; }
    void setRelative(bool relative) { m_relative = relative; }  // particles move with the parent, not with the node
    float getDuration() const { return m_config.duration; }
    float getLife() const { return m_config.particleLifespan; }
    void stopEmitting() { m_active = false; }
    int count() const;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void draw(Renderer& renderer) override;

    ParticleSystem();
    ~ParticleSystem() override;

  private:
    struct Particle;
    void emit();
    void move(Particle& particle, float dt) const;
    ParticleConfig m_config;
    Ptr<Texture> m_texture;
    std::vector<Particle> m_particles;
    float m_elapsed = 0, m_due = 0;
    bool m_active = true, m_autoRemove = false, m_relative = false;
};

}  // namespace engine
