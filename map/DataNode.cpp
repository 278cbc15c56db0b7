/*
 * Shows the statuses of a description through child nodes, one child for each kind of status. A
 * play goes through SetCurNode, which fetches the child for the status, attaches it and routes its
 * end events to this node. Later calls such as MoveTo go to that current child. Children are made
 * on first use and kept by kind, so a status of a kind seen before reuses its node.
 */
#include "map/DataNode.h"

#include "map/ActionNode.h"
#include "map/FlyerNode.h"
#include "map/MixNode.h"
#include "map/RoleNode.h"
#include "map/StaticNode.h"
#include "map/StretchingNode.h"

enum E_InnerKind {
    Inner_Action = 0,
    Inner_Static = 1,
    Inner_Mix = 2,
    Inner_Role = 3,
    Inner_Flyer = 4,
    Inner_Stretch = 11
};

static INode* make(int kind) {
    switch (kind) {
        case Inner_Action:
            return new Kq_SAME_NAME::ActionNode;
        case Inner_Static:
            return new StaticNode;
        case Inner_Mix:
            return new MixNode;
        case Inner_Role:
            return new RoleNode;
        case Inner_Flyer:
            return new FlyerNode;
        case Inner_Stretch:
            return new StretchingNode;
        default:
            return nullptr;
    }
}

DataNode::DataNode() {
    playState = std::make_unique<FramePlayState>();
    playState->updatesChildren = true;
}

INode* DataNode::_nodeFor(int kind) {
    engine::Ptr<INode>& node = m_nodes[kind];
    // An unknown kind leaves a null entry in the map, which is tried again at the next request.
    if (!node) node = engine::Ptr<INode>::take(make(kind));
    // Repeated at each request, since a kept node may still hold an earlier description.
    if (node) node->SetNode(nodeInfo);
    return node;
}

// False if the description lacks the status, or if its kind is unknown. Nothing changes then.
bool DataNode::SetCurNode(int id) {
    const NodeStatus* status = nodeInfo ? nodeInfo->status(id) : nullptr;
    INode* node = status ? _nodeFor(status->statusKind) : nullptr;
    if (!node) return false;
    if (status->statusKind == Inner_Mix) {
        // The mixed node gets the static and the action node as its own children. Those that it
        // already holds stay in place.
        for (int part : {Inner_Static, Inner_Action}) {
            INode* child = _nodeFor(part);
            if (child->getParent() == node) continue;
            child->removeFromParent();
            node->addChild(child);
        }
    } else {
        node->removeFromParent();
    }
    // A node that the mixed node has just taken over has another parent by now and must not be
    // removed here.
    if (m_current && m_current->getParent() == this) removeChild(m_current);
    m_current = node;
    m_shown = {node};
    moveType = node->moveType;
    node->SetMoveEndEvent({this, &DataNode::_tellMoveEnd});
    node->SetPlayStopEvent({this, &DataNode::_tellPlayStop});
    addChild(node);
    return true;
}

void DataNode::_Play(int id, float duration, bool loop, float speedUp) {
    if (!SetCurNode(id)) return;
    statusId = id;
    m_current->Play(id, duration, loop, speedUp);
    setContentSize(m_current->getContentSize());
}

void DataNode::PlayAndStop(int id, int stopFrame, bool loop) {
    if (SetCurNode(id)) m_current->PlayAndStop(id, stopFrame, loop);
}

float DataNode::MoveTo(float speedFactor, float x, float y) {
    // The child is placed relative to this node, so the target must be, too: (110, 50) with this
    // node at (100, 20) becomes (10, 30).
    return m_current ? m_current->MoveTo(speedFactor, x - getPositionX(), y - getPositionY()) : 0;
}
