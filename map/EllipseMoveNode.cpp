/*
 * Lets lights circle a target, passing in front of it and returning behind it, with fading sparks
 * as their trail. Each light has two batches beside the target in its parent, one drawn above and
 * one below, and changes between them twice per round. PlayWhitTarget creates the first light and
 * starts update, which ages the sparks, adds the missing lights one by one, then moves each light
 * and leaves its sparks. Leaving the scene clears the lights but keeps the target, so that
 * entering again can restart them.
 */
#include "map/EllipseMoveNode.h"

#include <numbers>

#include "engine/Format.h"
#include "map/EffectTool.h"

using engine::Point;

static constexpr float Degrees = 180 / std::numbers::pi_v<float>;
static float varied(float base, float variance) { return base + variance * RandomSide(); }

engine::Color EllipseMoveNode::_color() const {
    // The variance can push a channel out of range, so it is clamped before it becomes a u8.
    const auto part = [](u8 base, u8 variance) { return u8(std::clamp(varied(base, variance), 0.f, 255.f)); };
    const auto& [c, v] = std::tie(m_settings.color, m_settings.colorVar);
    return {part(c.r, v.r), part(c.g, v.g), part(c.b, v.b)};
}

void EllipseMoveNode::PlayWhitTarget(engine::Node* target, int count, float scaleX, float scaleY) {
    m_target = target;
    m_count = std::max(count, 1);
    // This is the index of the latest light, not a number of lights: 0 stands for the one created
    // below.
    m_created = 0;
    m_spawnTimer = 0;
    m_uiScale = std::min(scaleX, scaleY);
    CreateNode();
    scheduleUpdate();
}

void EllipseMoveNode::Stop() {
    unscheduleUpdate();
    // The batches hang in the target's parent, not in this node, so they would stay on screen if
    // they weren't removed here. Lights and sparks are their children and go with them.
    for (const EllipseMoveData& orbit : m_orbits)
        for (engine::Node* batch : {orbit.front.get(), orbit.back.get()}) batch->removeFromParent();
    m_orbits.clear();
    m_sparks.clear();
}

// When a covered screen shows again, its lights start again, one after another.
void EllipseMoveNode::onEnter() {
    Node::onEnter();
    // Before the first PlayWhitTarget there is no target and nothing to run.
    if (m_target) scheduleUpdate();
}

void EllipseMoveNode::onExit() {
    Node::onExit();
    Stop();
    // -1 and a full timer make the first update after a return create light 0 without waiting.
    m_created = -1;
    m_spawnTimer = m_settings.spawnInterval;
}

// From one side of the control to the other. The third and fourth light are mirrored.
void EllipseMoveNode::CreateNode() {
    engine::Node* target = m_target;
    engine::Node* parent = target ? target->getParent() : nullptr;
    // The batches need the target's parent, so the target must be in a tree already. Otherwise
    // this light is left out, though its index is used up.
    if (!parent) return;
    const std::string file = engine::format("animation/%d/1.png.pvr.ccz", m_settings.animation);
    EllipseMoveData orbit{
        engine::SpriteBatch::create(file), engine::SpriteBatch::create(file), engine::Sprite::create(file), 0, 0, 0};
    if (!orbit.front) return;
    // Mode 0 crosses upwards, mode 2 changes between upwards and sideways with each light, and
    // other modes go sideways.
    const bool isUpwards = m_settings.mode == 2 ? m_created % 2 == 0 : m_settings.mode == 0;
    const bool isMirrored = (m_created & ~1) == 2;
    const engine::Size size = target->getContentSize();
    const float scale = varied(m_settings.scale, m_settings.scaleVar);
    const float half = orbit.light->getContentSize().width * scale / 2;
    orbit.light->setScale(scale * m_uiScale);
    const auto inside = [&](float length) {
        // Keeps the ends of the way off the corners: a length of 100 and a thickness of 10 give 10
        // to 89. For a target that is too small, the least range of 1 avoids a modulo by 0.
        return m_settings.thickness + rand() % std::max(int(length - 2 * m_settings.thickness), 1);
    };
    Point from = isUpwards ? Point(inside(size.width), -half) : Point(-half, inside(size.height));
    Point to =
        isUpwards ? Point(inside(size.width), size.height + half) : Point(size.width + half, inside(size.height));
    if (isMirrored) isUpwards ? std::swap(from.y, to.y) : std::swap(from.x, to.x);

    const Point way = to - from, middle = target->getPosition() + from + way / 2;
    // A vertical way would divide by 0, so its angle is given directly.
    const float angle = way.x != 0 ? std::atan(way.y / way.x) * Degrees : 90;
    for (engine::SpriteBatch* batch : {orbit.front.get(), orbit.back.get()}) {
        batch->setPosition(middle);
        batch->setRotation(angle);
        batch->setBlend({engine::Blend::One, engine::Blend::One});
        if (isMirrored) isUpwards ? batch->setScaleY(-1) : batch->setScaleX(-1);
        parent->addChild(batch, target->getZ() + (batch == orbit.front ? m_settings.zOffset : -m_settings.zOffset));
    }
    // _advance divides by the period and takes the time modulo it, so it must stay above 0. The
    // random start time keeps the lights from moving in step.
    orbit.period = std::max(varied(m_settings.period, m_settings.periodVar), 0.1f);
    orbit.time = orbit.period * (RandomSide() + 1) / 2;
    orbit.halfLength = way.length() / 2;
    orbit.light->setColor(_color());
    orbit.light->setOpacity(u8(varied(150, 100)));
    orbit.front->addChild(orbit.light);
    m_orbits.push_back(std::move(orbit));
}

void EllipseMoveNode::_advance(EllipseMoveData& orbit, float dt) {
    orbit.time = std::fmod(orbit.time + dt, orbit.period);
    const float part = orbit.time / orbit.period;
    const bool isInFront = part <= 0.5f;
    // The light changes batches only when it crosses from one half to the other, and takes a new
    // colour each time it goes behind.
    if (isInFront != std::exchange(orbit.isInFront, isInFront)) {
        if (!isInFront) orbit.light->setColor(_color());
        orbit.light->removeFromParent(false);
        (isInFront ? orbit.front : orbit.back)->addChild(orbit.light);
    }
    // `g` runs from 0 to 1 in each half. The cosine makes the light slow at both ends, and the
    // bulge is highest at g = 0.5, where it equals the thickness.
    const float g = 2 * (isInFront ? part : part - 0.5f), bulge = 4 * m_settings.thickness;
    const Point at(-std::cos(std::numbers::pi_v<float> * g) * orbit.halfLength, g * (1 - g) * bulge);
    // Behind the target the same point is negated, which brings the light back along the other
    // side. With a half length of 100 and a thickness of 20 it passes (0, 20), (100, 0) and (0,
    // -20), without a leap where the halves meet.
    orbit.light->setPosition(isInFront ? at : -at);
    orbit.light->setRotation(orbit.light->getRotation() + m_settings.spin * dt);
}

void EllipseMoveNode::_leaveTrail(const EllipseMoveData& orbit) {
    const engine::Sprite* light = orbit.light;
    // The light runs the other way behind the target, so the sparks' speed along the path is
    // turned round, too.
    const float side = orbit.isInFront ? 1 : -1;
    for (int i = 0; i < 2; ++i) {
        Spark spark{engine::Sprite::create(light->getTexture()), {}, 0, 0, 0};
        spark.sprite->setPosition(light->getPosition());
        spark.sprite->setRotation(light->getRotation());
        spark.sprite->setScale(light->getScale() * 0.9f);
        spark.sprite->setColor(light->getColor());
        spark.sprite->setOpacity(light->getOpacity());
        spark.speed = {side * varied(m_settings.trailSpeedX, m_settings.trailSpeedXVar),
                       varied(m_settings.trailSpeedY, m_settings.trailSpeedYVar)};
        const float life = std::max(varied(m_settings.trailLife, m_settings.trailLifeVar), 0.05f);
        // Kept as a float because the sprite's opacity is a whole number and small fades would be
        // lost in it.
        spark.alpha = light->getOpacity();
        spark.fade = spark.alpha / life;
        spark.shrink = (light->getScale() - 0.1f) / life;
        (orbit.isInFront ? orbit.front : orbit.back)->addChild(spark.sprite);
        m_sparks.push_back(std::move(spark));
    }
}

void EllipseMoveNode::update(float dt) {
    // Moves each spark and drops it once it is invisible or has shrunk to nothing. This comes
    // before new sparks are made, so those keep their full opacity for their first frame.
    std::erase_if(m_sparks, [&](Spark& s) {
        s.alpha -= s.fade * dt;
        const float scale = s.sprite->getScale() - s.shrink * dt;
        s.sprite->setPosition(s.sprite->getPosition() + s.speed * dt);
        s.sprite->setRotation(s.sprite->getRotation() + m_settings.spin * dt);
        s.sprite->setScale(std::max(scale, 0.f));
        s.sprite->setOpacity(u8(std::max(s.alpha, 0.f)));
        if (s.alpha > 0 && scale > 0) return false;
        s.sprite->removeFromParent();
        return true;
    });
    // The timer counts only while lights are missing. New lights are added before the loop over
    // m_orbits, which they would otherwise disturb by growing the vector.
    if (m_created + 1 < m_count && (m_spawnTimer += dt) >= m_settings.spawnInterval) {
        m_spawnTimer = 0;
        ++m_created;
        CreateNode();
    }
    // One timer serves all lights, so they leave their sparks in the same frame.
    m_trailTimer += dt;
    const bool leavesTrail = m_trailTimer >= m_settings.trailInterval;
    if (leavesTrail) m_trailTimer = 0;
    for (EllipseMoveData& orbit : m_orbits) {
        // The light moves first, so that its sparks start at its new place and in the batch it is
        // in now.
        _advance(orbit, dt);
        if (leavesTrail) _leaveTrail(orbit);
    }
}
