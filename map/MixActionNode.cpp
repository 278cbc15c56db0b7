/*
 * Scatters copies of one node. _Play plans a time and a place for each copy, update spawns the
 * copies that are due, and _copyEnded removes those that have finished. m_remaining counts the
 * copies still to finish, planned ones included, and the end of the play is told when it runs out.
 */
#include "map/MixActionNode.h"

#include "map/ActionManager.h"
#include "map/EffectTool.h"
#include "map/NodeManager.h"

void MixActionNode::_Play(int status, float duration, bool loop, float) {
    m_info = nodeInfo ? nodeInfo->kind<MixActionInfo>(status) : nullptr;
    statusId = m_info ? status : -1;
    if (!m_info) return;
    m_duration = duration;
    m_loops = loop;
    m_elapsed = 0;
    m_remaining = m_info->nodeNum;
    for (int i = 0; i < m_info->nodeNum; ++i) {
        // Times count from the start of the play, not from the copy before: with interval 2 and
        // intervalVar 0, the first copy is due at 0 and the others all at 2.
        const float time = i ? m_info->interval + m_info->intervalVar * RandomSide() : 0;
        m_pending.push_back(
            {time, {std::trunc(m_info->width * RandomSide()), std::trunc(m_info->height * RandomSide())}});
    }
    scheduleUpdate();
}

void MixActionNode::stop() {
    unscheduleUpdate();
    m_pending.clear();
    removeAllChildren();
}

void MixActionNode::_spawn(engine::Point at) {
    INode* copy = NodeManager::GetInstance()->GetNode(m_info->nodeId, 1);
    if (copy) copy->Play(statusId, m_duration, m_loops);
    if (!copy || copy->statusId == -1) {  // the copy has nothing to show
        // A copy that can't play will never report its end, so it is counted as finished here.
        --m_remaining;
        return;
    }
    copy->PlayWithoutMap();
    copy->SetPlayStopEvent({this, &MixActionNode::_copyEnded});
    copy->setPosition(at);
    addChild(copy);
}

void MixActionNode::update(float dt) {
    m_elapsed += dt / Kq_SAME_NAME::ActionManager::GetInstance()->GetSpeedFactor();
    std::erase_if(m_pending, [this](const Spawn& spawn) {
        if (spawn.time > m_elapsed) return false;
        _spawn(spawn.place);
        return true;
    });
    if (!m_pending.empty()) return;
    unscheduleUpdate();
    // Reached with nothing remaining if the last copies had nothing to show: no _copyEnded would
    // follow to tell the end.
    if (m_remaining <= 0) PlayEndCallback();
}

bool MixActionNode::_copyEnded(INode* node) {
    const engine::Busy keep(this);
    removeChild(node);
    if (--m_remaining == 0) PlayEndCallback();
    return true;
}
