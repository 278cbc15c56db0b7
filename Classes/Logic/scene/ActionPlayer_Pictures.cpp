/*
 * Wraps a playing node and a shadow made for it in one autoreleased parent, so that both can be
 * placed together; without a node the result is nullptr.
 */
#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/NodeManager.h"
#include "map/ShadowBase.h"

engine::Node* ActionPlayer::GetNodeWithShadow(int nodeId, int level) {
    INode* node = NodeManager::GetInstance()->GetNode(nodeId, level);
    if (!node) return nullptr;
    node->PlayWithoutMap();
    node->Play(0);
    node->setTag(ShadowedNode);
    auto* picture = engine::autorelease(new engine::Node);
    auto* shadow = ShadowBase::create();
    shadow->AddShadow(node);
    picture->addChild(shadow);
    picture->addChild(node);
    return picture;
}
