#pragma once

class INode;

// The part of a game object that links it to the node that shows it. INode::SetData binds and unbinds both.
struct NodeData {
    INode* node = nullptr;
};
