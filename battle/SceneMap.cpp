/*
 * Reads a map's area, buildings and cells from XML on the first request and keeps them, so that
 * the getters only look up the kept data and return pointers into it.
 */
#include "battle/SceneMap.h"

#include "Classes/DBC/Find.h"
#include "map/MapManager.h"

SceneMap* SceneMap::Instance() {
    static SceneMap maps;
    return &maps;
}

SceneMap::Map& SceneMap::find(int id) {
    // An id without info or of another type also leaves an empty entry, so its XML is never read
    // and the getters return null for it.
    const auto [entry, isNew] = m_maps.try_emplace(id);
    Map& map = entry->second;
    constexpr int BattleMap = 1;
    const MapInfo* info = isNew ? MapManager::GetInstance()->GetMapInfo(id) : nullptr;
    if (!info || info->type != BattleMap) return map;

    const XmlRow root = MapManager::GetInstance()->GetMapXml(id);
    for (XmlRow row : root.child("Areas"))
        if (int(row("Id")) == 0) map.area = Read<CBaseAreaInfo>(row);
    for (XmlRow row : root.child("building")) map.buildings[row("Type")].push_back(Read<BuildingEntry>(row));
    for (XmlRow row : root.child("base")) map.cells[{row("Type"), row("Id")}] = Read<Cell>(row);
    return map;
}

const CBaseAreaInfo* SceneMap::GetAreaInfo(int map) {
    const auto& area = find(map).area;
    return area ? &*area : nullptr;
}

const std::vector<SceneMap::BuildingEntry>* SceneMap::GetBuildInfo(int map, int type) {
    return Find(find(map).buildings, type);
}

const SceneMap::Cell* SceneMap::GetArenaCell(int map, int type, int id) { return Find(find(map).cells, {type, id}); }
