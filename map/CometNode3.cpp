/*
 * Flies a head with one particle trail, then tells the end of the move, at once or after a fade.
 * MoveTo makes the head, starts its flight and creates the trail. _headArrived either calls _end
 * or stops the trail and sets m_fadeLeft, which update counts down before it calls _end.
 */
#include "map/CometNode3.h"

#include "map/NodeManager.h"
#include "map/ParticleTool.h"

void CometNode3::addChild(engine::Node* child, int z, int tag) {
    // Without a head, a child goes on the comet itself. The head must not be added to itself.
    if (m_head && child != m_head) return m_head->addChild(child, z, tag);
    INode::addChild(child, z, tag);
}

bool CometNode3::_makeHead(const CometData& comet) {
    m_comet = &comet;
    if (m_head) removeChild(std::exchange(m_head, nullptr));
    engine::Ptr<INode> head = NodeManager::GetInstance()->GetNode(comet.flyNodeId, 1);
    if (!head) return false;
    INode::addChild(head, 0, -1);
    m_head = head;
    m_head->PlayWithoutMap();
    m_head->Play(std::max(statusId, 0));
    return true;
}

float CometNode3::MoveTo(float speedFactor, float x, float y) {
    const auto* comet = nodeInfo ? nodeInfo->kind<CometData>(statusId) : nullptr;
    setScale(1);
    if (!comet || !_makeHead(*comet) || m_head->statusId == -1) {
        statusId = -1;
        return 0;
    }
    m_head->SetMoveEndEvent({this, &CometNode3::_headArrived});
    const float seconds = m_head->MoveTo(speedFactor, x - getPositionX(), y - getPositionY());
    scheduleUpdate();
    CreateFrag();
    return seconds;
}

void CometNode3::CreateFrag() {
    _trailEnded(nullptr);
    if (!m_comet || !m_comet->emitter) return;
    m_trail = ParticleTool::create(*m_comet->emitter, {this, &CometNode3::_trailEnded});
    m_trail->SetReferenceNode(m_head);
    // The override above would put the trail on the head, which update hides while the trail still
    // fades.
    INode::addChild(m_trail, 0, -1);
    m_trail->Play(m_comet->fragNum);
}

void CometNode3::_trailEnded(ParticleTool*) {
    if (m_trail) std::exchange(m_trail, nullptr)->removeFromParent();
}

bool CometNode3::_headArrived(INode*) {
    if (!m_comet->delayRemove) {
        _end();
        return true;
    }
    if (m_trail) m_trail->Stop();
    m_fadeLeft = m_comet->delayRemove;
    return true;
}

void CometNode3::_end() {
    const engine::Busy keep(this);
    _trailEnded(nullptr);
    unscheduleUpdate();
    _tellMoveEnd();
}

void CometNode3::update(float dt) {
    // Until _headArrived sets m_fadeLeft, the updates during the flight have nothing to do.
    if (m_fadeLeft <= 0 || !m_head) return;
    m_head->setVisible(false);
    // Milliseconds less seconds: 500 and a dt of 0.25 leave 250.
    m_fadeLeft = int(m_fadeLeft - dt * 1000);
    if (m_fadeLeft <= 0) _end();
}

void CometNode3::ResumeActions() {
    if (m_head) m_head->ResumeActions();
}
