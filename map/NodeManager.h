#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

class INode;

// Makes display nodes.
class NodeManager {
  public:
    static inline Single<NodeManager> m_pThis;
    INode* GetNode(int, int) { return Unbuilt("NodeManager::GetNode"); }
};
