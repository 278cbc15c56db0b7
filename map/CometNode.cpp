/*
 * Flies a head node to the target and drops bursts of particles where it passes. MoveTo gets a
 * fresh head from _sendHead and lets it do the moving, while the comet itself stays in place.
 * update counts down to the next burst, and _headArrived ends the updates and passes the arrival
 * on.
 */
#include "map/CometNode.h"

#include "map/NodeManager.h"
#include "map/ParticleTool.h"

INode* CometNode::_sendHead(const CometData& comet) {
    if (m_head) removeChild(m_head);
    m_comet = &comet;
    m_burstTimer = comet.emitter ? comet.emitter->intervalTime : 0;
    m_head = NodeManager::GetInstance()->GetNode(comet.flyNodeId, 1);
    if (!m_head) return nullptr;
    addChild(m_head);
    m_head->PlayWithoutMap();
    m_head->Play(std::max(statusId, 0));
    scheduleUpdate();
    return m_head;
}

float CometNode::MoveTo(float speedFactor, float x, float y) {
    const auto* comet = nodeInfo ? nodeInfo->kind<CometData>(statusId) : nullptr;
    setScale(1);
    // Without a description, a head or a status that the head plays there is no flight: statusId
    // becomes -1 and the time 0.
    if (!comet || !_sendHead(*comet) || m_head->statusId == -1) {
        statusId = -1;
        return 0;
    }
    m_head->SetMoveEndEvent({this, &CometNode::_headArrived});
    // The head is a child, so its target is relative to the comet: from (100, 50) to (300, 90) it
    // flies to (200, 40).
    return m_head->MoveTo(speedFactor, x - getPositionX(), y - getPositionY());
}

bool CometNode::_headArrived(INode*) {
    const engine::Busy keep(this);
    unscheduleUpdate();
    _tellMoveEnd();
    return true;
}

void CometNode::ResumeActions() {
    if (m_head) m_head->ResumeActions();
}

void CometNode::CreateFrag(const CometData& comet, int count) {
    if (!comet.emitter || !m_head) return;
    ParticleTool* tool = ParticleTool::create(*comet.emitter, {this, &CometNode::_fragEnded});
    tool->SetLifeBonus(_lifeBonus());
    tool->setPosition(m_head->getPosition());
    tool->setRotation(m_head->getRotation());
    addChild(tool);
    tool->Play(count);
}

void CometNode::_fragEnded(ParticleTool* tool) { tool->removeFromParent(); }

// A count below 0: each status of the description has an emitter of its own.
void CometNode::update(float dt) {
    if (!m_comet || !m_comet->emitter || (m_burstTimer -= dt) > 0) return;
    m_burstTimer = m_comet->emitter->intervalTime;
    if (m_comet->fragNum >= 0) return CreateFrag(*m_comet, m_comet->fragNum);
    // Status 0 has its count in fragNum, the others in moveLen, with the sign turned: a moveLen of
    // -8 gives a count of 8.
    for (const auto& [status, data] : nodeInfo->kindData)
        if (const auto* comet = nodeInfo->kind<CometData>(status))
            CreateFrag(*comet, -(status ? comet->moveLen : comet->fragNum));
}
