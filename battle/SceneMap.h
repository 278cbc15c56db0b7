#pragma once
#include "battle/SceneStage.h"
#include "engine/Log.h"

// What the battle maps say: their cell grids, and of arena maps the buildings and the places of heroes.
class SceneMap {
  public:
    struct BuildingEntry {
        u8 nodeId, level, x, y;
    };
    struct Cell {
        i16 nodeId;
        u8 x, y, w;
    };

    static SceneMap* Instance();  // loads them all

    const CBaseAreaInfo* GetAreaInfo(int map) const;
    const std::vector<BuildingEntry>* GetBuildInfo(int map, int type) const;
    const Cell* GetArenaCell(int map, int type, int id) const;
};
