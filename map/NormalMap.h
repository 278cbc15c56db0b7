#pragma once
#include "engine/Log.h"
#include "engine/Node.h"
#include "map/IMap.h"
#include "map/NodeData.h"
class INode;

// A map of cells with the nodes that stand on it.
class NormalMap : public engine::Node, public IMap {
  public:
    int GetMapId() { return Unbuilt("NormalMap::GetMapId"); }
    void ShowMapNode() { Unbuilt("NormalMap::ShowMapNode"); }
    INode* GetNodeByData(NodeData*) { return Unbuilt("NormalMap::GetNodeByData"); }
    void AddNode(INode*, NodeData*, int, float, int) { Unbuilt("NormalMap::AddNode"); }
    void RemoveNode(INode*) { Unbuilt("NormalMap::RemoveNode"); }
    void RemoveNodeByData(NodeData*) { Unbuilt("NormalMap::RemoveNodeByData"); }
    engine::Point GetRandomPositionByNode(INode*) { return Unbuilt("NormalMap::GetRandomPositionByNode"); }
    engine::Point GetMapPositionByCell(int, int, int, bool) { return Unbuilt("NormalMap::GetMapPositionByCell"); }
    void CameraMoveTo(engine::Point) { Unbuilt("NormalMap::CameraMoveTo"); }
};
