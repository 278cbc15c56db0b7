/*
 * Fires an emitter one time, at intervals, along a line, or at the updates of a flight. _Play
 * picks the description and sets the delay, _begin chooses the way of firing, and update carries
 * it on. m_timer counts down between repeats but up during a flight. Each firing is a ParticleTool
 * of its own, which OnPlayEnd removes before it decides whether the play is over.
 */
#include "map/SimpleParticleNode.h"

#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/DirectionNode.h"
#include "map/EffectTool.h"
#include "map/ParticleTool.h"

void SimpleParticleNode::_Play(int status, float, bool, float) {
    if (!nodeInfo) return;
    if (!nodeInfo->kind<SimpleParticleInfo>(status)) status = 0;
    const auto found = nodeInfo->kindData.find(status);
    m_info = found == nodeInfo->kindData.end() ? nullptr : dynamic_cast<SimpleParticleInfo*>(found->second.get());
    if (!m_info || !m_info->emitter) return;
    statusId = status;
    // A flight from SetFlyTarget replaces the description's in this play and in later ones.
    m_flight = m_ownFlight.seconds > 0 ? m_ownFlight : Flight{{m_info->toX, m_info->toY}, m_info->toFlySec};
    m_offset = {};
    m_timer = 0;
    m_repeats = false;
    // Once a delay has passed, m_delayLeft stays at -1, and later plays begin at once.
    if (m_delayLeft < 0 || m_info->delayTime == 0) return _begin();
    const float delay = m_info->delayTime;
    // A negative delayTime makes the wait random: -4 with a RandomSide() of 0.5 gives 3.
    m_delayLeft = delay > 0 ? delay : -delay * (RandomSide() + 1) / 2;
    scheduleUpdate();
}

void SimpleParticleNode::_begin() {
    constexpr int Line = 1;
    m_delayLeft = -1;
    if (m_flight.seconds > 0) return scheduleUpdate();  // the emitter fires during the flight
    if (m_info->nodeType == Line) _layLine();
    removeAllChildren();
    AddParticle();
    m_repeats = m_info->interval > 0;
    m_timer = m_info->interval;
    m_repeats ? scheduleUpdate() : unscheduleUpdate();
}

void SimpleParticleNode::_layLine() {
    // For dx 100, dy 40 and dis 20 the longer side gives 5 firings: m_pending is 5, m_stepsLeft is
    // 4 after the first, and each step is (20, 8). A dis below 1 counts as 1, which keeps the
    // division valid.
    const float dx = std::abs(m_info->dx), dy = std::abs(m_info->dy), step = std::max<int>(m_info->dis, 1);
    const float longer = std::max({dx, dy, 1.f});
    m_pending = int(longer / step + 0.5f);
    m_stepsLeft = std::max(m_pending - 1, 0);
    m_step = engine::Point(m_info->dx, m_info->dy) * (step / longer);
}

void SimpleParticleNode::AddParticle() {
    ParticleTool* tool = ParticleTool::create(*m_info->emitter, {this, &SimpleParticleNode::OnPlayEnd});
    tool->setPosition(engine::Point(m_info->emitter->posX, m_info->emitter->posY) + m_offset);
    addChild(tool);
    tool->Play(m_info->fragNum);
}

void SimpleParticleNode::update(float dt) {
    dt *= ActionPlayer::GetInstance()->GetSpeedUp();
    if (m_delayLeft > 0) {
        m_delayLeft -= dt;
        if (m_delayLeft <= 0) _begin();
        return;
    }
    const ParticleData& emitter = *m_info->emitter;
    if (m_flight.seconds > 0) {
        m_timer += dt;
        if (m_timer > m_flight.seconds) return unscheduleUpdate();
        m_offset = (m_flight.to - engine::Point(emitter.posX, emitter.posY)) * (m_timer / m_flight.seconds);
        return AddParticle();
    }
    if (!m_repeats || (m_timer -= dt) > 0) return;
    if (m_stepsLeft != NoLine) {
        if (m_stepsLeft-- < 1) return unscheduleUpdate();
        m_offset += m_step;
    }
    m_timer = m_info->interval;
    AddParticle();
}

// The play never ends for repeating emitters and for lines that are laid bit by bit.
void SimpleParticleNode::OnPlayEnd(ParticleTool* tool) {
    // The listener may remove this node when it is told of the end.
    const engine::Busy keep(this);
    tool->removeFromParent();
    // The children are counted after the removal: a flight is over when its time is up and the
    // last tool has gone.
    const bool isFlying = m_flight.seconds > 0 && (m_timer <= m_flight.seconds || getChildrenCount());
    if (m_repeats || isFlying) return;
    if (m_stepsLeft == NoLine || --m_pending < 1) _tellPlayStop();
}

void SimpleParticleNode::SetFlyTarget(float x, float y, float seconds) {
    if (!m_info) return;
    m_ownFlight = {{x, y}, seconds};
    Play(0);
}

float SimpleParticleNode::MoveTo(float, float x, float y) { return TurnTowards(this, x, y); }
