#include "battle/SceneMap.h"

#include "engine/Log.h"

SceneMap* SceneMap::Instance() { return Unbuilt("SceneMap::Instance"); }
const CBaseAreaInfo* SceneMap::GetAreaInfo(int) const { return Unbuilt("SceneMap::GetAreaInfo"); }
const std::vector<SceneMap::BuildingEntry>* SceneMap::GetBuildInfo(int, int) const {
    return Unbuilt("SceneMap::GetBuildInfo");
}
const SceneMap::Cell* SceneMap::GetArenaCell(int, int, int) const { return Unbuilt("SceneMap::GetArenaCell"); }
