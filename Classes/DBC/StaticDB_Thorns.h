// The world of the War of Nations: lands on the cells of a grid, and the gates between nations.
#pragma once
#include "Classes/DBC/StaticDB_GVG.h"
#include "engine/Geometry.h"

enum e_Thorns_NationType : i32 {};  // 1 to 5; 0: no nation

// The grid. Cells are numbered from 1, row by row; the first lies at the top, columns run to the lower right and rows
// to the lower left.
struct MapEdit_MapXML {
    i32 CellX = xml("CellX", 100), CellY = xml("CellY", 100);
    i32 CellWidth = xml("CellWidth"), CellHeight = xml("CellHeight");
    bool operator==(const MapEdit_MapXML&) const = default;

    i32 count() const { return CellX * CellY; }
    bool has(i32 x, i32 y) const { return x >= 1 && y >= 1 && x <= CellX && y <= CellY; }
    i32 GetMapCellID(i32 x, i32 y) const;              // the nearest cell for a place outside the grid
    std::pair<i32, i32> GetMapCellXY(i32 cell) const;  // column and row; 0 and 0: there is no such cell

    // ---- points on a layer that leaves three cells free all around
    engine::Size GetLayerSize() const;
    engine::Point GetCellPoint(i32 x, i32 y) const;  // the cell's middle
    i32 GetCellAt(engine::Point point) const;        // -1: none
};

// A land on its cell, or a decoration anywhere.
struct MapEdit_Data {
    static constexpr size_t LongestText = 15;  // of File and Group
    i32 Id = xml("Id", -1), CellX = xml("CellX"), CellY = xml("CellY"), CityId = xml("CityId", -1);
    std::string File = xml("File");
    i32 SkewingX = xml("SkewingX"), SkewingY = xml("SkewingY");
    float Rotate = xml("Rotate");
    i32 ZOrder = xml("ZOrder");
    float ScaleX = xml("ScaleX", 1), ScaleY = xml("ScaleY", 1);
    std::string Group = xml("Group");  // for a gate: the two nations that it joins
    i32 X = xml("X", -1), Y = xml("Y", -1);
    i32 CId = xml("CId", -1);  // for a covered cell: the middle of the land that covers it
};

class StaticDB_Thorns : public StaticDB_GVG {
  public:
    static inline Single<StaticDB_Thorns> m_pThis;
    StaticDB_Thorns();

    bool InitData(int& step) override;
    bool InitCityData() { return load(Cities); }
    void LoadMapData(const std::string& file);     // does nothing if a map was already loaded
    void LoadMapDataNew(const std::string& file);  // the same map from records, without births and the cells' size
    // For the map editor: replaces the present map; false: the file can't be read.
    bool LoadMapXML(const std::string& file);

    const MapEdit_MapXML& GetMapEdit_MapXML() const { return m_grid; }
    const std::map<i32, MapEdit_Data>& GetMapEdit_LandList() const { return m_lands; }
    const std::vector<MapEdit_Data>& GetMapEdit_DecorateList() const { return m_decorations; }
    const MapEdit_Data* GetMapEdit_LandListData(i32 cell) const { return Find(m_lands, cell); }
    i32 GetMapEdit_NationValue(i32 cell) const { return ValueOf(m_nations, cell); }
    // 0: the cell isn't covered.
    i32 GetMapEdit_OccupyCellListByCellId(i32 cell) const { return ValueOf(m_occupied, cell); }
    std::pair<i32, i32> GetGateDataByCellId(i32 cell) const;  // -1 and -1: the cell has no gate
    std::vector<i32> GetMapAreaGateList(e_Thorns_NationType nation) const { return ValueOf(m_nationGates, nation); }
    const std::map<i32, i32>& GetMapEdit_BornList() const { return m_births; }
    const std::map<i32, i32>& GetMapEdit_NationList() const { return m_nations; }
    const std::map<i32, i32>& GetMapEdit_OccupyCellList() const { return m_occupied; }

    // ---- changes by the map editor
    // Everything keeps its column and row; what lies outside the new grid is removed.
    void SetMapEdit_MapXML(const MapEdit_MapXML& grid);
    std::map<i32, MapEdit_Data>& GetMapEdit_LandList() { return m_lands; }
    std::vector<MapEdit_Data>& GetMapEdit_DecorateList() { return m_decorations; }
    std::map<i32, i32>& GetMapEdit_BornList() { return m_births; }
    std::map<i32, i32>& GetMapEdit_NationList() { return m_nations; }
    std::map<i32, i32>& GetMapEdit_OccupyCellList() { return m_occupied; }

    // ---- saving by the map editor, in the three forms that are read above
    static bool IsMapText(std::string_view text);  // true if all three forms can store the text as a Group
    std::string GetMapData() const;
    std::string GetMapDataNew() const;
    std::string GetMapXML() const;

    using StaticDB_GVG::GetMoveDist;
    using StaticDB_GVG::GetMoveTime;
    double GetMoveDist(i32 fromCell, i32 toCell) override;  // -1: one of the cells has no land
    i32 GetMoveTime(i32 fromCell, i32 toCell, bool real) override;

  private:
    void _clear();
    void _readLand(std::string_view entry);
    void _addLand(MapEdit_Data land);
    void _listGates();
    MapEdit_Data _landToSave(i32 x, i32 y) const;
    void _readDecoration(std::string_view entry);
    void _readNation(std::string_view entry);

    MapEdit_MapXML m_grid;
    std::map<i32, MapEdit_Data> m_lands;
    std::vector<MapEdit_Data> m_decorations;
    std::map<i32, i32> m_births, m_nations, m_occupied;
    std::map<i32, std::pair<i32, i32>> m_gates;
    std::map<i32, std::vector<i32>> m_nationGates;
};
