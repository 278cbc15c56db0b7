#pragma once

class INode;
struct NodeInfo;

// A node of the description's type, which is read on first use. Null for a type that is none.
INode* MakeNodeOfType(NodeInfo& info);
