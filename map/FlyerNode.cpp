/*
 * Shows a shot and flies it to its target. Play picks the picture, either the frames of a status
 * or a whole node placed inside, and MoveTo uses that status to start the flight and return its
 * duration. Arrival, or coming back to the scene in mid-flight, ends in MoveEndCallback, which
 * resets the shot before it tells the listener.
 */
#include "map/FlyerNode.h"

#include "map/ActionManager.h"
#include "map/NodeManager.h"

using Kq_SAME_NAME::ActionManager;

// A status without frames names another node, which is shown instead.
void FlyerNode::_Play(int id, float, bool, float) {
    NodeStatus* status = nodeInfo && id != statusId ? nodeInfo->status(id) : nullptr;
    if (!status) return;
    statusId = id;
    // The sign tells the two cases apart: a frameCount of -12 shows node 12.
    status->frameCount < 1 ? _playNode(std::abs(status->frameCount)) : _playFrames(*status);
    if (nodeInfo->blendSrc >= 1 && m_sprite) m_sprite->setBlend({u32(nodeInfo->blendSrc), u32(nodeInfo->blendDest)});
}

void FlyerNode::_playNode(int nodeId) {
    if (m_inner) removeChild(m_inner);
    setScale(1);
    // The sprite may belong to the node just removed, so it must not outlive it here.
    m_sprite = nullptr;
    m_inner = NodeManager::GetInstance()->GetNode(nodeId, 1);
    if (!m_inner) return;
    addChild(m_inner);
    m_inner->PlayWithoutMap();
    m_inner->Play(statusId);
    m_sprite = m_inner->GetTextureBase();
}

void FlyerNode::_playFrames(NodeStatus& status) {
    if (!m_sprite) addChild(m_sprite = engine::Sprite::create());
    if (!playState) playState = std::make_unique<FramePlayState>();
    playState->status = &status;
    playState->frame = u8(status.begFrameIndex);
    playState->elapsed = 0;
    playState->step = 1;
    playState->framesLeft = playState->framesToLast = -1;
    playState->frameDelay = status.motion.delay;
    ActionManager::GetInstance()->ShowCurFrame(nodeInfo, m_sprite, &status, playState->frame, 0);
    if (status.frameSize) setContentSize(*status.frameSize);
}

float FlyerNode::MoveTo(float, float x, float y) {
    const NodeStatus* status = nodeInfo ? nodeInfo->status(statusId) : nullptr;
    if (!status) return 0;
    float seconds = 0;
    engine::IntervalAction* arrived = engine::act::call([this] { MoveEndCallback(); });
    m_isFlying = true;
    runAction(ActionManager::GetInstance()->GetFlyAction(this, status->motion, int(x), int(y), seconds, arrived));
    return seconds;
}

void FlyerNode::MoveEndCallback() {
    const engine::Busy keep(this);
    stop();
    _tellMoveEnd();
}

void FlyerNode::stop() {
    m_isFlying = false;
    stopAllActions();
    // _Play ignores the status already shown, so forgetting it lets the same shot be played again.
    statusId = -1;
}

// A shot that left the screen on its way counts as arrived.
void FlyerNode::ResumeActions() {
    if (m_isFlying) MoveEndCallback();
}
