/*
 * Reads the settings of a particle effect from a property list, then gives birth to particles,
 * moves them and draws them. While the node is in the running scene, each update ages and moves
 * the living particles, drops those whose time is up and only then emits new ones. Whatever varies
 * by chance is drawn at birth and stored as a start value and a speed per second, so moving needs
 * little more than the time step. Drawing turns each particle into one textured quad.
 */
#include "engine/Particles.h"

#include "engine/PropertyList.h"

namespace engine {

// A list that can't be read leaves the settings untouched. Points and colours are spread over
// several keys: "gravity" is read from "gravityx" and "gravityy", "startColor" from
// "startColorRed" and its three siblings.
bool ParticleConfig::readFile(const std::string& plist) {
    PropertyList list;
    if (!list.readFile(plist)) return false;
    const PropertyValue values = list.root();
    const auto number = [&](const std::string& key) { return values[key].number(); };
    const auto point = [&](const std::string& key) { return Point(number(key + "x"), number(key + "y")); };
    const auto color = [&](const std::string& key) {
        return ColorF{number(key + "Red"), number(key + "Green"), number(key + "Blue"), number(key + "Alpha")};
    };
    maxParticles = values["maxParticles"].integer();
    angle = number("angle");
    angleVariance = number("angleVariance");
    duration = number("duration");
    blend.source = values["blendFuncSource"].integer();
    blend.destination = values["blendFuncDestination"].integer();
    startColor = color("startColor");
    startColorVariance = color("startColorVariance");
    finishColor = color("finishColor");
    finishColorVariance = color("finishColorVariance");
    startParticleSize = number("startParticleSize");
    startParticleSizeVariance = number("startParticleSizeVariance");
    finishParticleSize = number("finishParticleSize");
    finishParticleSizeVariance = number("finishParticleSizeVariance");
    sourcePosition = point("sourcePosition");
    sourcePositionVariance = point("sourcePositionVariance");
    rotationStart = number("rotationStart");
    rotationStartVariance = number("rotationStartVariance");
    rotationEnd = number("rotationEnd");
    rotationEndVariance = number("rotationEndVariance");
    emitterType = values["emitterType"].integer();
    gravity = point("gravity");
    speed = number("speed");
    speedVariance = number("speedVariance");
    radialAcceleration = number("radialAcceleration");
    radialAccelVariance = number("radialAccelVariance");
    tangentialAcceleration = number("tangentialAcceleration");
    tangentialAccelVariance = number("tangentialAccelVariance");
    rotationIsDir = values["rotationIsDir"].boolean();
    maxRadius = number("maxRadius");
    maxRadiusVariance = number("maxRadiusVariance");
    minRadius = number("minRadius");
    rotatePerSecond = number("rotatePerSecond");
    rotatePerSecondVariance = number("rotatePerSecondVariance");
    particleLifespan = number("particleLifespan");
    particleLifespanVariance = number("particleLifespanVariance");
    textureFileName = values["textureFileName"].text();
    return true;
}

// The speeds are per second. The rotation of the picture is in degrees, clockwise, while angle and
// angleSpeed are in radians, counterclockwise.
struct ParticleSystem::Particle {
    float left;           // seconds that are left
    Point origin, place;  // the emitter's place at birth, and the particle's distance from it
    ColorF color, colorSpeed;
    float size, sizeSpeed, rotation, rotationSpeed;
    Point velocity;  // gravity mode
    float radialAcceleration, tangentialAcceleration;
    float angle, angleSpeed, radius, radiusSpeed;  // radius mode
};

// Both are defined here because the vector of particles needs the complete Particle type, which
// the header only declares.
ParticleSystem::ParticleSystem() = default;
ParticleSystem::~ParticleSystem() = default;

ParticleSystem* ParticleSystem::create(const std::string& plist) {
    ParticleConfig config;
    return config.readFile(plist) ? create(config, loadTextureBeside(plist, config.textureFileName)) : nullptr;
}

ParticleSystem* ParticleSystem::create(const ParticleConfig& config, Texture* texture) {
    if (!texture) return nullptr;
    auto* system = autorelease(new ParticleSystem);
    system->m_config = config;
    system->m_texture = texture;
    // update emits only below this number, so the vector doesn't grow past the reserved room.
    system->m_particles.reserve(config.maxParticles);
    system->setPosition(config.sourcePosition);
    return system;
}

int ParticleSystem::count() const { return static_cast<int>(m_particles.size()); }

// Leaving the scene only stops the updates. Particles and elapsed time are kept, so the effect
// goes on from there when the node enters again.
void ParticleSystem::onEnter() {
    Node::onEnter();
    scheduleUpdate();
}

void ParticleSystem::onExit() {
    unscheduleUpdate();
    Node::onExit();
}

// Particles are only for show, so their random numbers don't come from the game's rules.
static float vary(float value, float variance) {
    static u32 state = 1;
    // The product wraps at 32 bits, as this kind of generator needs. All systems share the one
    // state, and the sequence is the same in every run.
    state = state * 1664525 + 1013904223;
    // The upper 24 bits, divided by 2^23, give 0 to just under 2, and thus -1 to just under 1
    // after the subtraction. A value of 10 with a variance of 3 ends up between 7 and 13. The low
    // bits are dropped because they repeat soonest.
    return value + variance * (static_cast<float>(state >> 8) / (1 << 23) - 1);
}

static ColorF vary(const ColorF& color, const ColorF& variance) {
    const auto part = [](float value, float v) { return std::clamp(vary(value, v), 0.f, 1.f); };
    return {part(color.r, variance.r), part(color.g, variance.g), part(color.b, variance.b), part(color.a, variance.a)};
}

static float radians(float degrees) { return degrees * static_cast<float>(M_PI) / 180; }

void ParticleSystem::emit() {
    const ParticleConfig& c = m_config;
    // Everything starts at zero, so the fields of the mode not in use stay zero, as does sizeSpeed
    // when the size is to be kept.
    Particle p = {};
    // The speeds below are divided by this time, and a large variance could make it zero or
    // negative: 0.5 with a variance of 1 reaches down to -0.5.
    p.left = std::max(vary(c.particleLifespan, c.particleLifespanVariance), 0.01f);
    p.origin = getPosition();
    p.place = Point(vary(0, c.sourcePositionVariance.x), vary(0, c.sourcePositionVariance.y));
    p.color = vary(c.startColor, c.startColorVariance);
    const ColorF finish = vary(c.finishColor, c.finishColorVariance);
    // The finish colour is reached just as the time runs out: from 0.2 to 0.8 in 2 seconds is 0.3
    // per second.
    p.colorSpeed = {(finish.r - p.color.r) / p.left, (finish.g - p.color.g) / p.left, (finish.b - p.color.b) / p.left,
                    (finish.a - p.color.a) / p.left};
    p.size = std::max(vary(c.startParticleSize, c.startParticleSizeVariance), 0.f);
    if (c.finishParticleSize >= 0)  // -1: the particle keeps its size
        p.sizeSpeed = (std::max(vary(c.finishParticleSize, c.finishParticleSizeVariance), 0.f) - p.size) / p.left;
    p.rotation = vary(c.rotationStart, c.rotationStartVariance);
    p.rotationSpeed = (vary(c.rotationEnd, c.rotationEndVariance) - p.rotation) / p.left;
    p.angle = radians(vary(c.angle, c.angleVariance));
    if (c.emitterType == 0) {
        p.velocity = Point(std::cos(p.angle), std::sin(p.angle)) * vary(c.speed, c.speedVariance);
        p.radialAcceleration = vary(c.radialAcceleration, c.radialAccelVariance);
        p.tangentialAcceleration = vary(c.tangentialAcceleration, c.tangentialAccelVariance);
        // The sign changes because the angle runs counterclockwise and the rotation clockwise.
        if (c.rotationIsDir) p.rotation = -p.angle * 180 / static_cast<float>(M_PI);
    } else {
        p.radius = vary(c.maxRadius, c.maxRadiusVariance);
        // The particle starts at the outer radius and ends at minRadius: from 100 to 20 in 4
        // seconds is -20 per second.
        p.radiusSpeed = (c.minRadius - p.radius) / p.left;
        p.angleSpeed = radians(vary(c.rotatePerSecond, c.rotatePerSecondVariance));
    }
    m_particles.push_back(p);
}

void ParticleSystem::move(Particle& p, float dt) const {
    if (m_config.emitterType == 0) {
        const float distance = p.place.length();
        // A particle right on the emitter has no outward direction. Zero avoids the division and
        // leaves it to gravity and its own velocity.
        const Point outward = distance > 0 ? p.place / distance : Point();
        // This is outward after a quarter turn counterclockwise: (1, 0) becomes (0, 1).
        const Point sideways(-outward.y, outward.x);
        p.velocity += (m_config.gravity + outward * p.radialAcceleration + sideways * p.tangentialAcceleration) * dt;
        p.place += p.velocity * dt;
    } else {
        p.angle += p.angleSpeed * dt;
        p.radius += p.radiusSpeed * dt;
        // The minus puts the particle opposite to its angle: angle 0 with radius 50 gives (-50,
        // 0).
        p.place = Point(std::cos(p.angle), std::sin(p.angle)) * -p.radius;
    }
    p.color = {p.color.r + p.colorSpeed.r * dt, p.color.g + p.colorSpeed.g * dt, p.color.b + p.colorSpeed.b * dt,
               p.color.a + p.colorSpeed.a * dt};
    // The last step may be longer than the time left and carry a shrinking size below zero.
    // Colours can overshoot too, and draw clamps them.
    p.size = std::max(p.size + p.sizeSpeed * dt, 0.f);
    p.rotation += p.rotationSpeed * dt;
}

void ParticleSystem::update(float dt) {
    for (Particle& p : m_particles) {
        p.left -= dt;
        move(p, dt);
    }
    // Dead particles go before new ones are emitted, so their places are free in the same update.
    std::erase_if(m_particles, [](const Particle& p) { return p.left <= 0; });
    if (m_active && m_config.particleLifespan > 0) {
        // This rate keeps about maxParticles alive: 100 particles that live 2 seconds need 50
        // births per second.
        const float rate = m_config.maxParticles / m_config.particleLifespan;
        // The fraction is carried over: 50 per second over 0.03 seconds is 1.5, so one is born and
        // 0.5 waits. The limit keeps a very long step from owing more than a full set.
        m_due = std::min<float>(m_due + dt * rate, m_config.maxParticles);
        // Births that find no room are counted off all the same, so they don't pile up into a
        // later burst.
        for (; m_due >= 1; --m_due)
            if (count() < m_config.maxParticles) emit();
        m_elapsed += dt;
        // A negative duration never ends. With 0 the system emits in one update and then stops.
        if (m_config.duration >= 0 && m_elapsed >= m_config.duration) stopEmitting();
    }
    // This must stay the last step, as the parent may hold the last reference to the system.
    if (!m_active && m_particles.empty() && m_autoRemove) removeFromParent();
}

void ParticleSystem::draw(Renderer& renderer) {
    const float opacity = getDisplayedOpacity() / 255.f;
    // Converting a float outside the range of u8 is undefined, hence the clamp.
    const auto byte = [](float part) { return static_cast<u8>(std::clamp(part, 0.f, 1.f) * 255); };
    const Affine toNode = nodeToParent().inverse();
    const Point emitter = toNode(getPosition());
    const Point first = m_texture ? m_texture->onSheet({}) : Point();
    const Point last = m_texture ? m_texture->onSheet(Point(m_texture->width(), m_texture->height())) : Point();
    for (const Particle& p : m_particles) {
        // In relative mode the node's movement since the birth is taken back out: if a node
        // without turn or scale has moved 30 to the right, the particle shifts by -30 and so stays
        // where it was in the parent.
        const Point place = m_relative ? p.place + toNode(p.origin) - emitter : p.place;
        const float turn = -radians(p.rotation);
        // Both vectors are half a side long: size 10 without rotation gives right (5, 0) and up
        // (0, 5).
        const Point right = Point(std::cos(turn), std::sin(turn)) * (p.size / 2), up(-right.y, right.x);
        const auto tint = vertexColor({byte(p.color.r), byte(p.color.g), byte(p.color.b)}, byte(p.color.a * opacity),
                                      m_config.blend == Blend());
        const auto corner = [&](Point at, float u, float v) {
            at = m_world(place + at);
            return Vertex{at.x, at.y, tint, u, v};
        };
        // The corners go lower left, lower right, upper left, upper right, as seen before the
        // turn. The lower two take the texture's last row.
        renderer.quad({corner(-right - up, first.x, last.y), corner(right - up, last.x, last.y),
                       corner(up - right, first.x, first.y), corner(right + up, last.x, first.y)},
                      m_texture ? m_texture->sheet() : nullptr, m_config.blend, getShader());
    }
}

}  // namespace engine
