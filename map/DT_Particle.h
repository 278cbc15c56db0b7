/*
 * Lays out a particle system's settings as a record of 228 bytes, with of() and config() to
 * convert from and to the engine's type. The order and types of the fields are the stored format,
 * so data already written no longer fits once either changes.
 */
#pragma once
#include "engine/Particles.h"

// A particle system as the index kq_data/Plist.data stores it.
struct DT_Particle {
    i32 key, maxParticles;
    float angle, angleVariance, duration;
    i32 blendFuncSource, blendFuncDestination;
    engine::ColorF startColor, startColorVariance, finishColor, finishColorVariance;
    float startParticleSize, startParticleSizeVariance, finishParticleSize, finishParticleSizeVariance;
    engine::Point sourcePosition, sourcePositionVariance;
    float rotationStart, rotationStartVariance, rotationEnd, rotationEndVariance;
    i32 emitterType;
    engine::Point gravity;
    float speed, speedVariance, radialAcceleration, radialAccelVariance;
    float tangentialAcceleration, tangentialAccelVariance;
    u8 rotationIsDir;
    // With the byte before it this fills the offsets 176 to 195, so maxRadius starts at 196
    // without padding.
    char texture[19];
    float maxRadius, maxRadiusVariance, minRadius;
    i32 zero;
    float rotatePerSecond, rotatePerSecondVariance, particleLifespan, particleLifespanVariance;

    static DT_Particle of(int key, const engine::ParticleConfig& config);
    engine::ParticleConfig config() const;
    // A name that fills all 19 bytes has no terminator; strnlen then stops at the end of the
    // array.
    std::string textureName() const { return std::string(texture, strnlen(texture, sizeof texture)); }
};
static_assert(sizeof(DT_Particle) == 228 && offsetof(DT_Particle, startColor) == 28);
static_assert(offsetof(DT_Particle, emitterType) == 140 && offsetof(DT_Particle, rotationIsDir) == 176);
static_assert(offsetof(DT_Particle, maxRadius) == 196 && offsetof(DT_Particle, rotatePerSecond) == 212);
