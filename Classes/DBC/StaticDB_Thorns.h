// The world of the nations: lands on the cells of a grid, and the gates between nations.
#pragma once
#include "Classes/DBC/StaticDB_GVG.h"
#include "engine/Geometry.h"

enum e_Thorns_NationType : i32 {};  // 1 to 5; 0: nobody's

struct MapEdit_MapXML {
    i32 CellX = 100, CellY = 100, CellWidth = 0, CellHeight = 0;
};

// A land on its cell, or a decoration anywhere.
struct MapEdit_Data {
    i32 Id = -1, CellX = 0, CellY = 0, CityId = -1;
    std::string File;
    i32 SkewingX = 0, SkewingY = 0;
    float Rotate = 0;
    i32 ZOrder = 0;
    float ScaleX = 1, ScaleY = 1;
    std::string Group;  // of a gate: the two nations that it joins
    i32 X = -1, Y = -1;
    i32 CId = -1;  // of a covered cell: the middle of the land that covers it
};

class StaticDB_Thorns : public StaticDB_GVG {
  public:
    static inline Single<StaticDB_Thorns> m_pThis;
    StaticDB_Thorns();

    bool InitData(int& step) override;
    void LoadMapData(const std::string& file);     // once
    void LoadMapDataNew(const std::string& file);  // the same in records, without births and the cells' size

    const MapEdit_MapXML& GetMapEdit_MapXML() const { return m_grid; }
    const std::map<i32, MapEdit_Data>& GetMapEdit_LandList() const { return m_lands; }
    const std::vector<MapEdit_Data>& GetMapEdit_DecorateList() const { return m_decorations; }
    const MapEdit_Data* GetMapEdit_LandListData(i32 cell) const { return Find(m_lands, cell); }
    i32 GetMapEdit_NationValue(i32 cell) const { return ValueOf(m_nations, cell); }
    i32 GetMapEdit_OccupyCellListByCellId(i32 cell) const { return ValueOf(m_occupied, cell); }  // 0: not covered
    std::pair<i32, i32> GetGateDataByCellId(i32 cell) const;                                     // -1 and -1: no gate
    std::vector<i32> GetMapAreaGateList(e_Thorns_NationType nation) const { return ValueOf(m_nationGates, nation); }
    const std::map<i32, i32>& GetMapEdit_BornList() const { return m_births; }

    using StaticDB_GVG::GetMoveDist;
    using StaticDB_GVG::GetMoveTime;
    double GetMoveDist(i32 fromCell, i32 toCell) override;  // -1 without a land on both
    i32 GetMoveTime(i32 fromCell, i32 toCell, bool real) override;

  private:
    void _readLand(std::string_view entry);
    void _addLand(MapEdit_Data land);
    void _listGates();
    void _readDecoration(std::string_view entry);
    void _readNation(std::string_view entry);

    MapEdit_MapXML m_grid;
    std::map<i32, MapEdit_Data> m_lands;
    std::vector<MapEdit_Data> m_decorations;
    std::map<i32, i32> m_births, m_nations, m_occupied;
    std::map<i32, std::pair<i32, i32>> m_gates;
    std::map<i32, std::vector<i32>> m_nationGates;
};
