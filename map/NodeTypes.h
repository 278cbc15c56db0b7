#pragma once

class INode;
struct NodeInfo;

// Makes a node of the description's type, and reads the description on first use. Null for an unknown type.
INode* MakeNodeOfType(NodeInfo& info);
