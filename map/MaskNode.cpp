/*
 * Plays one node cut out by the shape of another. _Play clears what the last play built, makes the
 * content and the stencil, starts both with the same status and joins them in a clipping node, the
 * one child that is added here. The end of the content's play is told as this node's own end; the
 * stencil's end isn't listened to.
 */
#include "map/MaskNode.h"

#include "engine/Targets.h"
#include "map/NodeManager.h"

void MaskNode::stop() {
    if (auto* part = dynamic_cast<INode*>(m_part.get())) part->stop();
    if (m_stencil) m_stencil->stop();
    // m_clip is a plain pointer, so it is cleared together with the removal; a second stop then
    // finds nothing to remove.
    if (m_clip) removeChild(std::exchange(m_clip, nullptr));
    m_part = nullptr;
    m_stencil = nullptr;
}

void MaskNode::ResumeActions() {
    if (auto* part = dynamic_cast<INode*>(m_part.get())) part->ResumeActions();
    if (m_stencil) m_stencil->ResumeActions();
}

bool MaskNode::_partEnded(INode*) {
    _tellPlayStop();
    return true;
}

INode* MaskNode::_makeNode(int nodeId) {
    INode* node = NodeManager::GetInstance()->GetNode(nodeId, 1);
    if (!node) return nullptr;
    constexpr int SimpleParticles = 22;
    const NodeInfo* info = node->GetNodeInfo();
    if (info && (info->type == SimpleParticles || !info->fileName.starts_with(".data"))) node->PlayWithoutMap();
    node->setScale(1);
    return node;
}

engine::Node* MaskNode::_pictureOfParent() {
    const engine::Size size = parentNode->getContentSize();
    if (size.width < 1 || size.height < 1) return nullptr;
    engine::RenderTexture* target = engine::RenderTexture::create(size.width, size.height);
    const engine::Point place = parentNode->getPosition();
    target->beginWithClear(0, 0, 0, 0);
    // The parent is drawn at its own position, so it stands at the origin while it is drawn into
    // the texture and is put back afterwards.
    parentNode->setPosition(0, 0);
    target->draw(parentNode);
    parentNode->setPosition(place);
    target->end();
    engine::Sprite* picture = engine::Sprite::create(target->getTexture());
    picture->setScaleX(parentNode->getScaleX());
    // The picture in a render texture is upside down, hence the negative height.
    picture->setScaleY(-parentNode->getScaleY());
    picture->setPosition(place);
    return picture;
}

void MaskNode::_Play(int status, float, bool, float) {
    constexpr int Parent = -1;
    const auto* mask = nodeInfo ? nodeInfo->kind<MaskInfo>(status) : nullptr;
    stop();
    if (mask && mask->childNodeId == Parent && !parentNode) return;
    statusId = mask ? status : -1;
    if (!mask) return;
    if (mask->childNodeId == Parent) {
        m_part = _pictureOfParent();
    } else if (INode* part = _makeNode(mask->childNodeId)) {
        part->SetPlayStopEvent({this, &MaskNode::_partEnded});
        part->Play(status);
        m_part = part;
    }
    m_stencil = _makeNode(mask->stencilNodeId);
    if (m_stencil) m_stencil->Play(status);
    // Both halves are needed. If one is missing, the node keeps its status but shows nothing.
    if (!m_part || !m_stencil) return;
    engine::ClippingNode* clip = engine::ClippingNode::create(m_stencil);
    clip->setInverted(mask->inverted == 1);
    clip->addChild(m_part);
    m_part->setAnchor({0, 0});
    addChild(m_clip = clip);
}
