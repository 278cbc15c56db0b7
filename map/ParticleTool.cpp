/*
 * Emits sprites in bursts, moves them and, if the description loops, starts dead ones again. Play
 * sets the capacity and schedules update, which runs _burst when the timer is due and then turns,
 * fades and moves the living particles. A particle's life tells its state: above 0 it flies in
 * _fly, at 0 it hops in _hop, and at Dead it is hidden and waits in m_particles. When nothing
 * lives and no more can be made, update unschedules itself and calls the handler.
 */
#include "map/ParticleTool.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/EffectTool.h"

using engine::Point;

// How particles fly. From 100 on a curve slows them down, from 200 on a curve moves them.
enum E_ParticleType {
    Type_Falling = 0,
    Type_Gathering = 1,
    Type_Slowing = 2,
    Type_Scattering = 3,
    Type_FallingAtOnce = 4,
    Type_Spreading = 5,
    Type_Pulled = 6,
    Type_Curved = 100,
    Type_Moved = 200
};

// One particle's state. Everything except sprite and frame is made anew by _InitFlag at each
// start.
struct ParticleTool::ParticleMovePoint {
    engine::Sprite* sprite;
    int frame = 0;
    Point velocity{}, pull{};
    float whole = 0;  // the particle's life at its start
    int curve = 0;
    float spin = 0, spinX = 0, spinY = 0;
    float life = 0;  // 0: the particle hops on the ground
    float alpha = 0, alphaSpeed = 0;
    int alphaGoal = 0;
    float growth = 0, stays = 0;
    float hopTime = 0, hopSeconds = 0, hopHeight = 0, lift = 0;
    float frameLeft = 0, frameInterval = 0;
};

static constexpr i16 NotGiven = -999;  // randomRangeY isn't given

static float random01() { return (RandomSide() + 1) / 2; }
// The variance is added on top of the base, not spread around it: with RandomSide at -1, 0 and 1,
// base 10 and variance 4 give 10, 12 and 14.
static float varied(float base, float variance) { return base + variance * random01(); }

ParticleTool::ParticleTool(const ParticleData& data) : m_data(data) {}
ParticleTool::~ParticleTool() = default;

ParticleTool* ParticleTool::create(const ParticleData& data, Ended ended) {
    auto* tool = engine::autorelease(new ParticleTool(data));
    tool->m_ended = ended;
    return tool;
}

void ParticleTool::Play(int count) {
    constexpr const char* DeviceWithoutParticles = "Galaxy Z Flip3 5G";
    // With a capacity of 0 no particle is made, and a play without loop ends at its first update.
    m_capacity = g_strDeviceInfo == DeviceWithoutParticles ? 0 : count;
    setTexture(engine::TextureCache::instance()->load(m_data.textureName));
    if (m_data.blendSrc > 0) setBlend({u32(m_data.blendSrc), u32(m_data.blendDest)});
    // A full timer makes this type burst at the first update; the others count a whole interval
    // first.
    m_emitTimer = m_data.particleType == Type_FallingAtOnce ? m_data.intervalTime : 0;
    m_particles.reserve(std::max(count, 0));
    m_plays = true;
    scheduleUpdate();
}

// The node lost its updates when it left the scene with its map or screen.
void ParticleTool::onEnter() {
    SpriteBatch::onEnter();
    if (m_plays) scheduleUpdate();
}

// ---- new particles

void ParticleTool::_showFrame(ParticleMovePoint& p, int frame) const {
    // With 4 areas, frame 4 wraps to 0. The list must not be empty, which _CreateFlag checks
    // before a particle exists.
    p.frame = frame % int(m_data.areas.size());
    p.sprite->setTextureRect(m_data.areas[p.frame]);
}

bool ParticleTool::_CreateFlag() {
    constexpr float OverItsLife = -1;
    // update makes the same check and then counts the emitter as complete; otherwise it would wait
    // forever for a capacity it can't reach.
    if (!getTexture() || m_data.areas.empty()) return false;
    ParticleMovePoint& p = m_particles.emplace_back();
    p.sprite = engine::Sprite::create(getTexture());
    _showFrame(p, m_data.frameInterval == OverItsLife ? 0 : rand());
    setRotation(m_data.nodeRotation);
    addChild(p.sprite, 0, 0);
    // _InitFlag sets place and velocity in the reference node's coordinates and _ResetFlag
    // converts them, so the order matters.
    _InitFlag(p);
    _ResetFlag(p);
    return true;
}

void ParticleTool::_aim(ParticleMovePoint& p) const {
    const int type = m_data.particleType;
    // For the polar types the second value is an angle in radians, for the others it is the
    // vertical speed. Speed 100 and angle 0 give the polar velocity (100, 0).
    const float speed = varied(m_data.xSpeed, m_data.xSpeedVar), second = varied(m_data.ySpeed, m_data.ySpeedVar);
    const Point polar(speed * std::cos(second), speed * std::sin(second));
    const bool isPolar =
        type == Type_Scattering || type == Type_Spreading || type == Type_Pulled || type >= Type_Curved;
    if (type == Type_Gathering) {
        // The velocity leads back to the origin within the particle's life: from (100, 0) with a
        // percentage of 1 and a life of 2 it is (-50, 0).
        p.velocity = p.sprite->getPosition() * (-m_data.movePercentage / std::max(p.life, 0.001f));
        return;
    }
    // Types 7 to 99 have no flight here: velocity, pull and spin stay 0.
    if (type > Type_Pulled && type < Type_Curved) return;
    p.velocity = isPolar ? polar : Point(speed, second);
    const float gravity = varied(m_data.gravity, m_data.gravityVar);
    // _fly subtracts the pull, so a positive gravity lowers the vertical speed.
    if (type == Type_Falling || type == Type_FallingAtOnce) p.pull = {0, gravity};
    if (type == Type_Pulled) p.pull = Point(std::cos(second), std::sin(second)) * gravity;
    // Types 103 and 203 both use curve 3; the hundreds decide how _fly applies it.
    if (type >= Type_Curved) p.curve = type - (type >= Type_Moved ? Type_Moved : Type_Curved);
    // A base of 0 means no spin, whatever the variance is.
    const auto spin = [](float base, float variance) { return base != 0 ? varied(base, variance) : 0; };
    p.spin = spin(m_data.rotationSpeed, m_data.rotationSpeedVar);
    p.spinX = spin(m_data.rotationSpeedX, m_data.rotationSpeedXVar);
    p.spinY = spin(m_data.rotationSpeedY, m_data.rotationSpeedYVar);
    if (!isPolar) return;
    p.sprite->setRotation(random01() * 360);
    if (type < Type_Pulled || m_data.randomRange < 1) return;
    // The particle starts as if it had already flown for some milliseconds.
    const float atMost = m_data.randomRangeY == NotGiven ? 0 : m_data.randomRangeY;
    // This replaces the random place from _InitFlag. At speed 200 a drawn value of 500 puts the
    // particle 100 away from the origin.
    p.sprite->setPosition(p.velocity * (varied(m_data.randomRange, atMost) / 1000));
}

static void turn(engine::Sprite* sprite, float spin, float x, float y) {
    // A plain spin leaves the turns about X and Y out.
    if (spin != 0) return sprite->setRotation(sprite->getRotation() + spin);
    if (x != 0) sprite->setRotationX(sprite->getRotationX() + x);
    if (y != 0) sprite->setRotationY(sprite->getRotationY() + y);
}

static void faceAlong(engine::Sprite* sprite, Point velocity) {
    constexpr float Degrees = 57.29578f;
    // A velocity straight up gives 0 and one to the right gives 90, so the picture has to be drawn
    // pointing up.
    sprite->setRotation(-std::atan2(velocity.y, velocity.x) * Degrees + 90);
}

void ParticleTool::_InitFlag(ParticleMovePoint& p) const {
    // A restarted particle must not inherit the hops, pull or fading of its last life.
    p = {.sprite = p.sprite, .frame = p.frame};
    const float reachX = std::max<i16>(m_data.randomRange, 0);
    const float reachY = m_data.randomRangeY == NotGiven ? reachX : m_data.randomRangeY;
    p.sprite->setPosition(reachX * RandomSide(), reachY * RandomSide());
    // _aim reads the sprite's place and the life, so both are set before it.
    p.life = p.whole = varied(m_data.life, m_data.lifeVar) + m_lifeBonus;
    _aim(p);

    if (m_data.autoColor == 1) p.sprite->setColor({u8(rand() % 255), u8(rand() % 255), u8(rand() % 255)});
    if (const int color = m_data.customColor; color != -1)
        p.sprite->setColor({u8(color >> 16), u8(color >> 8), u8(color)});
    p.alpha = m_data.startAlpha;
    p.alphaGoal = m_data.endAlpha;
    p.stays = m_data.hideTime;
    // The fade covers the flight and the hops together: from 255 to 0 with a life of 2 and a
    // hideTime of 3 it is -51 per second. A fadeNum of 3 triples that, so the way is covered three
    // times.
    p.alphaSpeed = (m_data.endAlpha - m_data.startAlpha) / std::max(m_data.hideTime + p.life, 0.001f);
    if (m_data.fadeNum) p.alphaSpeed *= m_data.fadeNum;
    p.growth = varied(m_data.scaleSpeed, m_data.scaleSpeedVar);
    // The hop takes between 0 and 0.9 of the duration, in steps of a tenth. The lower limit keeps
    // the divisions by hopSeconds away from 0.
    p.hopSeconds = std::max(m_data.bounceDuration * (rand() % 10) / 10, 0.01f);
    p.hopHeight = m_data.bounceHeight;
    const bool overItsLife = m_data.frameInterval == -1;
    // A life of 2 seconds and 8 areas give each area 0.25 seconds.
    p.frameLeft = p.frameInterval = overItsLife ? p.life / m_data.areas.size() : m_data.frameInterval;

    p.sprite->setVisible(true);
    p.sprite->setOpacity(p.alpha > 255 ? u8(255 - int(p.alpha) % 255) : 0);
    p.sprite->setScale(varied(m_data.scale, m_data.scaleVar));
    if (m_data.blendSrc >= 1) p.sprite->setOpacityModifiesColor(true);
    m_data.hasDir == 1 ? faceAlong(p.sprite, p.velocity) : turn(p.sprite, p.spin, p.spinX, p.spinY);
}

// Changes the particle's values from the reference node's coordinates to this node's.
void ParticleTool::_ResetFlag(ParticleMovePoint& p) const {
    const engine::Node* reference = m_reference;
    if (!reference) return;
    const auto taken = [&](Point point) { return toNode(reference->toWorld(point)); };
    const Point origin = taken({});
    p.sprite->setPosition(taken(p.sprite->getPosition()));
    // A velocity is a direction, not a place, so the moved origin is taken off again. If (0, 0)
    // becomes (50, 0) and (10, 0) becomes (60, 0), the velocity stays (10, 0).
    p.velocity = taken(p.velocity) - origin;
    p.pull = taken({0, p.pull.y}) - origin;  // operators' effects expect no sideways pull here
    if (m_data.hasDir == 1) faceAlong(p.sprite, p.velocity);
}

// ---- each frame

void ParticleTool::_fade(ParticleMovePoint& p, float dt) const {
    p.alpha += dt * p.alphaSpeed;
    const bool isThere = p.alphaSpeed > 0 ? p.alpha >= p.alphaGoal : p.alphaSpeed < 0 && p.alpha <= p.alphaGoal;
    if (isThere) {
        p.alpha = p.alphaGoal;
        // With fadeNum the opacity swings back and forth between startAlpha and endAlpha; without
        // it, it stays at the goal.
        if (m_data.fadeNum) {
            p.alphaSpeed = -p.alphaSpeed;
            p.alphaGoal = p.alphaGoal == m_data.endAlpha ? m_data.startAlpha : m_data.endAlpha;
        }
    }
    // The limits keep a value such as 300 from wrapping around in the u8.
    p.sprite->setOpacity(u8(std::clamp(p.alpha, 0.f, 255.f)));
}

void ParticleTool::_fly(ParticleMovePoint& p, float dt) const {
    const int type = m_data.particleType;
    // The last step is cut to the life that is left, so life lands exactly on 0 and the particle
    // doesn't fly too far.
    dt = std::min(dt, p.life);
    if (p.growth != 0) p.sprite->setScale(p.sprite->getScale() + dt * p.growth);
    const float pace = type >= Type_Moved ? EffectTool::Elastic(p.curve, p.whole, p.life) : 1;
    p.sprite->setPosition(p.sprite->getPosition() + p.velocity * (dt * pace));
    // The factor is applied to the already slowed velocity in each frame, so the slowing builds
    // up. Halfway through the life one step halves the velocity.
    if (type == Type_Slowing || type == Type_Scattering)
        p.velocity = p.velocity * (p.life / p.whole);
    else if (type >= Type_Curved && type < Type_Moved)
        p.velocity = p.velocity * EffectTool::Elastic(p.curve, p.whole, dt + p.whole - p.life);
    else if (type < Type_Curved)
        p.velocity -= p.pull * dt;
    p.life -= dt;
    if (p.life > 0) return;
    p.life = p.stays > 0 ? 0 : Dead;
    if (p.life == Dead) return p.sprite->setVisible(false);
    // bounceX is a distance per hop, so it is divided by the hop's time: 20 in 0.5 seconds is at
    // most 40 per second. The particle keeps its direction to the left or right.
    const float aside = m_data.bounceX * random01() / p.hopSeconds;
    p.velocity = {p.velocity.x < 0 ? -aside : aside, 0};
}

void ParticleTool::_hop(ParticleMovePoint& p, float dt) const {
    p.stays -= dt;
    p.hopTime += dt;
    const float part = p.hopTime / p.hopSeconds;
    // The lift is a parabola that peaks at hopHeight: for height 10 it is 7.5 at a quarter of the
    // hop, 10 at half and 0 at the end. Only the change since the last frame is added to the
    // position.
    const float lift = part < 1 ? 4 * p.hopHeight * (1 - part) * part : 0;
    p.sprite->setPosition(p.sprite->getPosition() + Point(part < 1 ? p.velocity.x * dt : 0, lift - p.lift));
    p.lift = lift;
    if (part >= 1) {
        p.hopTime = 0;
        p.hopHeight *= m_data.bounceD;
        p.hopSeconds = std::max(p.hopSeconds * m_data.bounceD, 0.01f);
        p.velocity.x *= m_data.bounceD;
    }
    if (p.stays > 0) return;
    p.sprite->setVisible(false);
    p.life = Dead;
}

// Makes new particles first, and then starts dead ones again.
void ParticleTool::_burst() {
    // New and restarted particles share this count: with 10 per burst, 3 new ones leave room for 7
    // restarts.
    int count = 0;
    while (int(m_particles.size()) < m_capacity && count < m_data.oneTimeNodeNum && _CreateFlag()) ++count;
    if (m_data.loop != 1) return;
    for (ParticleMovePoint& p : m_particles) {
        if (count >= m_data.oneTimeNodeNum) return;
        if (p.life != Dead) continue;
        _showFrame(p, p.frame + 1);
        _InitFlag(p);
        _ResetFlag(p);
        ++count;
    }
}

void ParticleTool::update(float dt) {
    dt *= ActionPlayer::GetInstance()->GetSpeedUp();
    m_emitTimer += dt;
    if (m_emitTimer >= m_data.intervalTime) {
        m_emitTimer = 0;
        _burst();
    }
    bool isAlive = m_data.loop == 1;
    for (ParticleMovePoint& p : m_particles) {
        if (p.life == Dead) continue;
        // This is set before the particle moves, so one that dies in this frame delays the end
        // until the next update.
        isAlive = true;
        // A frameInterval of 0 leaves frameLeft at 0, and the picture never changes.
        if (p.frameLeft > 0 && (p.frameLeft -= dt) <= 0) {
            p.frameLeft = p.frameInterval;
            _showFrame(p, p.frame + 1);
        }
        turn(p.sprite, p.spin * dt, p.spinX * dt, p.spinY * dt);
        _fade(p, dt);
        p.life > 0 ? _fly(p, dt) : _hop(p, dt);
    }
    const bool isComplete = int(m_particles.size()) >= m_capacity || !getTexture() || m_data.areas.empty();
    if (isAlive || !isComplete) return;
    // Cleared so that onEnter doesn't schedule a finished emitter again.
    m_plays = false;
    unscheduleUpdate();
    const engine::Busy keep(this);
    if (m_ended) m_ended(this);
}
