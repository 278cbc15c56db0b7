#include "battle/SceneStage.h"

#include "engine/Log.h"

Kq_Point_ SceneStage::GetMapPositionByCell(int, int, bool) const { return Unbuilt("SceneStage::GetMapPositionByCell"); }
Kq_Point_ SceneStage::GetCellPosition(int, int, bool) const { return Unbuilt("SceneStage::GetCellPosition"); }
Kq_Point_ SceneStage::GetRandomPositionByCell(int, int) { return Unbuilt("SceneStage::GetRandomPositionByCell"); }
Kq_Point_ SceneStage::GetRandomCellByNode(int, int, const T_BuildInfo*) {
    return Unbuilt("SceneStage::GetRandomCellByNode");
}
Kq_Point_ SceneStage::GetRandomCellByNode(const CBaseBuilding*) { return Unbuilt("SceneStage::GetRandomCellByNode"); }
Kq_Point_ SceneStage::GetRandomPositionByNode(const CBaseBuilding*) {
    return Unbuilt("SceneStage::GetRandomPositionByNode");
}
Kq_Point_ SceneStage::GetRandomCell(int, int, int, int) { return Unbuilt("SceneStage::GetRandomCell"); }
Kq_Point_ SceneStage::GetNodeCellPostion(const CBaseObject*) const { return Unbuilt("SceneStage::GetNodeCellPostion"); }
Kq_Point_ SceneStage::GetNodePosition(const CBaseObject*) const { return Unbuilt("SceneStage::GetNodePosition"); }
Kq_Point_ SceneStage::GetNodeCenterCell(const CBaseObject*) const { return Unbuilt("SceneStage::GetNodeCenterCell"); }
Kq_Point_ SceneStage::GetNodeCell(Kq_Point_, const CBaseObject*) { return Unbuilt("SceneStage::GetNodeCell"); }
Kq_Point_ SceneStage::GetNodePos(Kq_Point_, const CBaseObject*) { return Unbuilt("SceneStage::GetNodePos"); }
