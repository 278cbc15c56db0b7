#pragma once
#include "engine/Log.h"
#include "engine/Node.h"
#include "map/NodeData.h"

// What a map shows of a game object.
class INode : public engine::Node {
  public:
    void SetData(NodeData*) { Unbuilt("INode::SetData"); }
    void Play(int) { Unbuilt("INode::Play"); }
    void AddTip(engine::Node*) { Unbuilt("INode::AddTip"); }
};
