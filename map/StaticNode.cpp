/*
 * Shows the still picture of a status and sets the node's size, place and blending with it; a
 * repeated id is ignored, so the place is set only when the status changes.
 */
#include "map/StaticNode.h"

#include "map/ActionManager.h"

void StaticNode::_Play(int id, float, bool, float) {
    if (!nodeInfo || id == statusId) return;
    NodeStatus* status = nodeInfo->status(id);
    statusId = status ? id : -1;
    if (!status) return;  // the old picture stays

    engine::Texture* picture = Kq_SAME_NAME::ActionManager::GetInstance()->GetTexture(status);
    m_sprite->setVisible(picture);
    if (picture) {
        m_sprite->setTexture(picture);
        m_sprite->setTextureRect({{}, picture->getContentSize()});
        setContentSize(picture->getContentSize());
    }

    // In data files, the still picture of a mixed status follows the pictures of its frames.
    constexpr i8 Status_Mixed = 2;
    // A mixed status with 8 frames takes offset 8, just behind the frames' own 0 to 7; an offset
    // status takes 0.
    const size_t place = status->statusKind == Status_Mixed ? size_t(std::max<i16>(status->frameCount, 0)) : 0;
    const bool isPlaced = status->statusKind == Status_Offset || status->statusKind == Status_Mixed;
    if (isPlaced && place < status->frameOffsets.size())
        setPosition(status->frameOffsets[place].x, status->frameOffsets[place].y);
    if (nodeInfo->blendSrc >= 1) m_sprite->setBlend({u32(nodeInfo->blendSrc), u32(nodeInfo->blendDest)});
}
