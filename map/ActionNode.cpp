/*
 * Starts one of a node's statuses on a single sprite. _Play looks the status up, sets playState
 * back to the beginning and shows the first frame; an unknown status leaves the running play as it
 * is. PlayEndCallback hands the node to the event from SetPlayStopEvent, if one is set.
 */
#include "map/ActionNode.h"

#include "map/ActionManager.h"

namespace Kq_SAME_NAME {

ActionNode::ActionNode() : m_sprite(engine::Sprite::create()) { addChild(m_sprite); }

void ActionNode::_Play(int id, float duration, bool loop, float) {
    constexpr int LowestId = -1000;
    constexpr size_t MostStatuses = 50;
    if (!nodeInfo || nodeInfo->nodeId < LowestId || nodeInfo->statuses.size() > MostStatuses) return;
    NodeStatus* status = nodeInfo->status(id);
    if (!status) return;
    statusId = id;
    status->playedCount = 0;

    ActionManager* frames = ActionManager::GetInstance();
    if (!playState) playState = std::make_unique<FramePlayState>();
    FramePlayState& play = *playState;
    play.status = status;
    play.frame = u8(status->begFrameIndex);
    play.elapsed = play.runTime = 0;
    play.step = 1;
    play.framesToLast = -1;
    // A loop has no count, which -1 marks. Played once, 8 frames give a framesLeft of 8 and an
    // endFrame of 7.
    play.framesLeft = loop ? -1 : status->frameCount;
    if (!loop) play.endFrame = u8(status->frameCount - 1);
    play.frameDelay = frames->GetFrameDelay(status->motion.delay, duration, status->frameCount);
    play.speedSeen = frames->GetSpeedFactor();

    setVisible(true);
    if (nodeInfo->dataFlag) m_sprite->setOpacity(255);  // the node was hidden at the end of its last play
    frames->ShowCurFrame(nodeInfo, m_sprite, status, play.frame, 0);
    // Has to follow ShowCurFrame, which can fill frameSize when it loads the first picture.
    if (status->frameSize) setContentSize(*status->frameSize);
    if (nodeInfo->blendSrc >= 1) {
        m_sprite->setBlend({u32(nodeInfo->blendSrc), u32(nodeInfo->blendDest)});
        m_sprite->setOpacityModifiesColor(true);
    }
    m_sprite->setPosition(nodeInfo->offsetX * NodeScale::inverse + status->motion.moveX,
                          nodeInfo->offsetY * NodeScale::inverse + status->motion.moveY);
}

void ActionNode::PlayEndCallback() {
    if (m_playStop) m_playStop(this);
}

}  // namespace Kq_SAME_NAME
