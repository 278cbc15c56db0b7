#pragma once
#include "map/MapInfo.h"
#include "xml/Tinyxml_loader.h"

class NormalMap;

// The list of maps. Map files are parsed once.
class MapManager {
  public:
    enum E_MapKind { Map_Modifyable = 0, Map_Normal = 1 };

    static MapManager* GetInstance();
    MapInfo* GetMapInfo(int id);
    XmlRow GetMapXml(int id);  // the map file's root
    // Without loadAll the ground is placed later, by NormalMap::LoadMap. The caller owns one reference.
    NormalMap* GetMap(int id, int kind, bool loadAll, const std::string& background = "");
    void CheckMap();  // builds every map once

  private:
    MapManager();
    std::map<int, MapInfo> m_maps;
    std::map<int, Tinyxml_loader::Document> m_files;
};
