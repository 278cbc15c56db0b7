#pragma once
#include "engine/Log.h"
#include "engine/Node.h"
#include "map/IMap.h"

// A map of cells with the nodes that stand on it.
class NormalMap : public engine::Node, public IMap {
  public:
    int GetMapId() { return Unbuilt("NormalMap::GetMapId"); }
    void ShowMapNode() { Unbuilt("NormalMap::ShowMapNode"); }
};
