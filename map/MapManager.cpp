/*
 * Holds the map list by id and builds maps from it. The list is read once, when GetInstance is
 * first called; a map's own file is parsed on the first GetMapXml for its id and then kept in
 * m_files. GetMap joins a list entry with a new map object, whose init runs before SetMap.
 */
#include "map/MapManager.h"

#include "engine/Log.h"
#include "map/ModifyableMap.h"

MapManager* MapManager::GetInstance() {
    static MapManager manager;
    return &manager;
}

MapManager::MapManager() {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/map/MapList.xml");
    const XmlRow root = document ? XmlRow(*document) : XmlRow();
    if (!root) engine::log("the map list can't be read");
    for (XmlRow row : root) m_maps[row("Id")] = Read<MapInfo>(row);
}

MapInfo* MapManager::GetMapInfo(int id) {
    const auto found = m_maps.find(id);
    return found == m_maps.end() ? nullptr : &found->second;
}

XmlRow MapManager::GetMapXml(int id) {
    const MapInfo* info = GetMapInfo(id);
    if (!info) return {};
    const auto [file, isNew] = m_files.try_emplace(id);
    // A document that failed to load keeps its place in m_files too, so it is neither tried nor
    // logged again.
    if (isNew) {
        file->second = Tinyxml_loader::LoadTiXmlCodumentFromData(info->fileName);
        if (!file->second || !XmlRow(*file->second))
            engine::log("map %d can't be read: %s", id, info->fileName.c_str());
    }
    return file->second ? XmlRow(*file->second) : XmlRow();
}

NormalMap* MapManager::GetMap(int id, int kind, bool loadAll, const std::string& background) {
    NormalMap* map = kind == Map_Normal ? new NormalMap : kind == Map_Modifyable ? new ModifyableMap : nullptr;
    if (!map) return nullptr;
    MapInfo *known = GetMapInfo(id), unknown;
    if (!known) engine::log("the map list has no map %d", id);
    MapInfo& info = known ? *known : unknown;
    // For a known map this writes into the list entry itself, so later calls without a background
    // get this one too.
    if (!background.empty()) info.backgroundName = background;
    map->init();
    map->SetMap(info, loadAll);
    return map;
}

void MapManager::CheckMap() {
    for (const auto& [id, info] : m_maps) GetMap(id, Map_Normal, false)->release();
}
