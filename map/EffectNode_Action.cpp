/*
 * Shows the node of another action and plays the effect of its own id directly on it. Each play
 * drops the node of the last one, and the end of the effect is told as the end of a move. The
 * effect rests while this node is outside the scene.
 */
#include "map/EffectNode_Action.h"

#include "map/DirectionNode.h"
#include "map/EffectPlayer2.h"
#include "map/NodeManager.h"

static EffectPlayer2* effects() { return EffectPlayer2::GetInstance(); }

void EffectNode_Action::stop() {
    if (!m_inner) return;
    effects()->Stop(m_inner);
    // The pointer returned by exchange keeps the node alive until it has been removed.
    removeChild(std::exchange(m_inner, nullptr));
}

void EffectNode_Action::_Play(int status, float, bool, float) {
    stop();
    const auto* inner = nodeInfo ? nodeInfo->kind<ActionRef>(status) : nullptr;
    m_inner = inner ? NodeManager::GetInstance()->GetNode(inner->actionId, 1) : nullptr;
    statusId = m_inner ? status : -1;
    if (!m_inner) return;
    m_inner->PlayWithoutMap();
    m_inner->Play(0);
    addChild(m_inner);
    effects()->Play(m_inner, nodeInfo->nodeId, status, {this, &EffectNode_Action::_ended});
    // The inner node stays on show even if its effect was over at once.
    if (!effects()->IsPlaying(m_inner)) statusId = -1;
}

float EffectNode_Action::MoveTo(float, float x, float y) {
    constexpr int Turning = 4;
    return moveType == Turning ? TurnTowards(this, x, y) : 0;
}

void EffectNode_Action::onEnter() {
    INode::onEnter();
    if (m_inner) effects()->Resume(m_inner);
}

void EffectNode_Action::onExit() {
    if (m_inner) effects()->Pause(m_inner);
    INode::onExit();
}
