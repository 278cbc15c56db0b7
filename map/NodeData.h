#pragma once

class INode;

// The part of a game object that links it to the display node it is drawn by. INode::SetData binds and unbinds it.
struct NodeData {
    INode* node = nullptr;
};
