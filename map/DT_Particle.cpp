/*
 * Turns an engine particle configuration into a record of fixed size and back. Both directions go
 * through each, which walks one list of field pairs and leaves the way of copying to the function
 * it is given. The key and the texture's name are not in that list: of() sets them itself, and
 * config() leaves them to its caller.
 */
#include "map/DT_Particle.h"

// Pairs the record's values with the engine's settings, to copy them in either direction.
static void each(auto& p, auto& c, auto&& copy) {
    // The record's field comes first and the engine's second, whichever is written. A pair left
    // out here is lost in both directions.
    copy(p.maxParticles, c.maxParticles);
    copy(p.angle, c.angle);
    copy(p.angleVariance, c.angleVariance);
    copy(p.duration, c.duration);
    copy(p.blendFuncSource, c.blend.source);
    copy(p.blendFuncDestination, c.blend.destination);
    copy(p.startColor, c.startColor);
    copy(p.startColorVariance, c.startColorVariance);
    copy(p.finishColor, c.finishColor);
    copy(p.finishColorVariance, c.finishColorVariance);
    copy(p.startParticleSize, c.startParticleSize);
    copy(p.startParticleSizeVariance, c.startParticleSizeVariance);
    copy(p.finishParticleSize, c.finishParticleSize);
    copy(p.finishParticleSizeVariance, c.finishParticleSizeVariance);
    copy(p.sourcePosition, c.sourcePosition);
    copy(p.sourcePositionVariance, c.sourcePositionVariance);
    copy(p.rotationStart, c.rotationStart);
    copy(p.rotationStartVariance, c.rotationStartVariance);
    copy(p.rotationEnd, c.rotationEnd);
    copy(p.rotationEndVariance, c.rotationEndVariance);
    copy(p.emitterType, c.emitterType);
    copy(p.gravity, c.gravity);
    copy(p.speed, c.speed);
    copy(p.speedVariance, c.speedVariance);
    copy(p.radialAcceleration, c.radialAcceleration);
    copy(p.radialAccelVariance, c.radialAccelVariance);
    copy(p.tangentialAcceleration, c.tangentialAcceleration);
    copy(p.tangentialAccelVariance, c.tangentialAccelVariance);
    copy(p.rotationIsDir, c.rotationIsDir);
    copy(p.maxRadius, c.maxRadius);
    copy(p.maxRadiusVariance, c.maxRadiusVariance);
    copy(p.minRadius, c.minRadius);
    copy(p.rotatePerSecond, c.rotatePerSecond);
    copy(p.rotatePerSecondVariance, c.rotatePerSecondVariance);
    copy(p.particleLifespan, c.particleLifespan);
    copy(p.particleLifespanVariance, c.particleLifespanVariance);
}

DT_Particle DT_Particle::of(int key, const engine::ParticleConfig& config) {
    // Zeroed, so that the field zero and the unused end of texture hold 0.
    DT_Particle record{};
    record.key = key;
    each(record, config, [](auto& to, const auto& from) { to = std::remove_reference_t<decltype(to)>(from); });
    const std::string& file = config.textureFileName;
    // Keeps what follows the last slash: fx/smoke.png gives smoke.png. Without a slash rfind
    // returns npos, and npos + 1 is 0, which takes the whole name. copy writes at most 18
    // characters and no terminator; the zeroed record supplies it.
    file.substr(file.rfind('/') + 1).copy(record.texture, sizeof record.texture - 1);
    return record;
}

engine::ParticleConfig DT_Particle::config() const {
    engine::ParticleConfig config;
    each(*this, config, [](const auto& from, auto& to) { to = std::remove_reference_t<decltype(to)>(from); });
    return config;
}
