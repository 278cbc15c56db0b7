/*
 * Plays an effect on the logical parent if there is one, or else on a node that the player builds
 * and that becomes a child here. The statusId is -1 while nothing plays, and m_pausedStatus
 * remembers the status between stop and ResumeActions.
 */
#include "map/EffectNode2.h"

#include "map/EffectPlayer2.h"

static EffectPlayer2* effects() { return EffectPlayer2::GetInstance(); }

EffectNode2::~EffectNode2() { _drop(); }

void EffectNode2::_drop() {
    for (engine::Node* node : {m_effect.get(), m_onParent.get()})
        if (node) effects()->Stop(node);
    if (m_effect) removeChild(m_effect);
    m_effect = nullptr;
    m_onParent = {};
}

void EffectNode2::_Play(int status, float, bool, float) {
    // Playing the status that already runs doesn't restart it; it only lifts a pause.
    if (m_effect && status != -1 && status == statusId) return effects()->Resume(m_effect);
    _drop();
    m_pausedStatus = -1;
    statusId = nodeInfo && nodeInfo->status(status) ? status : -1;
    setContentSize({});
    if (statusId == -1) return;
    const EffectPlayer2::Ended ended(this, &EffectNode2::_ended);
    if (parentNode) {
        m_onParent = parentNode;
        effects()->Play(parentNode, nodeInfo->nodeId, status, ended);
        // The player doesn't keep an effect whose steps are all over at once, nor one that it
        // can't find, so there is nothing to pause later.
        if (!effects()->IsPlaying(parentNode)) statusId = -1;
        return;
    }
    m_effect = effects()->Play(nodeInfo->nodeId, status, ended);
    if (!effects()->IsPlaying(m_effect)) statusId = -1;
    if (!m_effect) return;
    addChild(m_effect);
    setContentSize(m_effect->getContentSize());
}

void EffectNode2::stop() {
    if (statusId == -1) return;
    if (m_effect) effects()->Pause(m_effect);
    m_pausedStatus = std::exchange(statusId, -1);
}

void EffectNode2::ResumeActions() {
    if (m_pausedStatus == -1) return;
    statusId = std::exchange(m_pausedStatus, -1);
    if (m_effect) effects()->Resume(m_effect);
}

void EffectNode2::onExit() {
    INode::onExit();
    stop();
}
