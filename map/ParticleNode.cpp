/*
 * Plays a particle system as a child of the node and tells when it is over. A finite system is
 * timed by update, which calls _end; an endless one needs no updates and runs until stop. stop
 * leaves statusId alone, so ResumeActions can start an endless play again.
 */
#include "map/ParticleNode.h"

#include "map/DirectionNode.h"
#include "map/NodeManager.h"

void ParticleNode::_Play(int status, float, bool, float) {
    engine::ParticleSystem* system = nodeInfo ? NodeManager::GetInstance()->GetParticleSystemQuad(nodeInfo) : nullptr;
    statusId = system ? status : -1;
    if (!system) return;
    system->setRelative(true);
    system->setScale(NodeScale::inverse * 2);
    m_timeLeft = system->getDuration();
    if (m_timeLeft != Endless) {
        m_timeLeft = std::max(m_timeLeft, system->getLife());
        system->setAutoRemove(true);
        scheduleUpdate();
    }
    addChild(system);
}

void ParticleNode::stop() {
    unscheduleUpdate();
    removeAllChildren();
}

void ParticleNode::_end() {
    // The state is cleared before the callback, so a new play started by the callback isn't wiped
    // out afterwards.
    const engine::Busy keep(this);
    stop();
    m_timeLeft = Endless;
    statusId = -1;
    PlayEndCallback();
}

void ParticleNode::update(float dt) {
    m_timeLeft -= dt;
    if (m_timeLeft <= 0) _end();
}

// If the play was to end while the node was outside the scene, it has ended.
void ParticleNode::ResumeActions() {
    if (m_timeLeft != Endless) return _end();
    if (statusId == -1) return;
    stop();
    Play(statusId);
}

float ParticleNode::MoveTo(float, float x, float y) { return TurnTowards(this, x, y); }
