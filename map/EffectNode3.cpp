/*
 * Runs two effects at once, an inner one from _makeInner and the one of the node's own id on a
 * holder around it. Subclasses can replace the inner node through _makeInner and _restInner, while
 * this class keeps the order of starting, pausing and dropping.
 */
#include "map/EffectNode3.h"

#include "map/EffectPlayer2.h"

static EffectPlayer2* effects() { return EffectPlayer2::GetInstance(); }

EffectNode3::~EffectNode3() { _drop(); }

void EffectNode3::_drop() {
    for (engine::Node* node : {m_inner.get(), m_holder.get()})
        if (node) effects()->Stop(node);
    if (m_holder) removeChild(m_holder);
    m_inner = m_holder = nullptr;
}

void EffectNode3::_Play(int status, float, bool, float) {
    // A running status goes on undisturbed. After stop the statusId is -1, so the same status
    // starts afresh.
    if (status == statusId) return;
    _drop();
    m_pausedStatus = -1;
    m_inner = nodeInfo ? _makeInner(status) : nullptr;
    setContentSize(m_inner ? m_inner->getContentSize() : engine::Size());
    statusId = m_inner ? status : -1;
    if (!m_inner) return;
    // The player allows one effect for a node, so the second one needs a node of its own.
    m_holder = engine::Node::create();
    m_holder->addChild(m_inner);
    addChild(m_holder);
    effects()->Play(m_holder, nodeInfo->nodeId, status, {this, &EffectNode3::_ended});
    if (!effects()->IsPlaying(m_holder)) statusId = -1;
}

engine::Node* EffectNode3::_makeInner(int status) {
    const auto* effect = nodeInfo->kind<EffectRef>(status);
    return effect ? effects()->Play(effect->effectId, status) : nullptr;
}

void EffectNode3::_restInner(bool rests) { rests ? effects()->Pause(m_inner) : effects()->Resume(m_inner); }

void EffectNode3::stop() {
    if (statusId == -1 || !m_holder) return;
    _restInner(true);
    effects()->Pause(m_holder);
    m_pausedStatus = std::exchange(statusId, -1);
}

void EffectNode3::ResumeActions() {
    if (m_pausedStatus == -1 || !m_holder) return;
    statusId = std::exchange(m_pausedStatus, -1);
    _restInner(false);
    effects()->Resume(m_holder);
}

void EffectNode3::onExit() {
    INode::onExit();
    stop();
}
