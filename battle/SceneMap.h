#pragma once
#include "battle/SceneStage.h"

// The battle maps: their cell grids, and for the arena also the buildings and the places of heroes. A map is read when
// it is first asked for.
class SceneMap {
  public:
    struct BuildingEntry {
        u8 nodeId = xml("NodeId"), level = xml("level"), x = xml("x"), y = xml("y");
    };
    struct Cell {
        i16 nodeId = xml("NodeId");
        u8 x = xml("x"), y = xml("y"), w = xml("w");
    };

    static SceneMap* Instance();

    // Null if the map doesn't have the entry.
    const CBaseAreaInfo* GetAreaInfo(int map);
    const std::vector<BuildingEntry>* GetBuildInfo(int map, int type);
    const Cell* GetArenaCell(int map, int type, int id);

  private:
    struct Map {
        std::optional<CBaseAreaInfo> area;
        std::map<int, std::vector<BuildingEntry>> buildings;  // by type
        std::map<std::pair<int, int>, Cell> cells;            // by type and id
    };
    Map& find(int id);

    std::map<int, Map> m_maps;
};
