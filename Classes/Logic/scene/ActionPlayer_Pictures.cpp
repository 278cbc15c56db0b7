#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/NodeManager.h"
#include "map/ShadowBase.h"

engine::Node* ActionPlayer::GetNodeWithShadow(int nodeId, int level) {
    constexpr int NodeTag = 999;
    INode* node = NodeManager::GetInstance()->GetNode(nodeId, level);
    node->PlayWithoutMap();
    node->Play(0);
    node->setTag(NodeTag);
    auto* picture = engine::autorelease(new engine::Node);
    auto* shadow = ShadowBase::create();
    shadow->AddShadow(node);
    picture->addChild(shadow);
    picture->addChild(node);
    return picture;
}
