#pragma once
#include "xml/XmlRow.h"

class AreaBase;

// One diamond grid of cells. A cell's x grows to the lower right, its y to the lower left.
struct AreaInfo {
    i16 id = xml("Id");
    i16 baseType = xml("MapBaseType");  // the sheet of the tiles under buildings
    float baseScale = xml("MapBaseScale");
    i16 cellWidth = xml("CellWidth"), cellHeight = xml("CellHeight");
    i16 cellsX = xml("CellX"), cellsY = xml("CellY");
    i16 positionX = xml("PositionX"), positionY = xml("PositionY");
    std::shared_ptr<AreaBase> base;

    float halfCellWidth() const { return cellWidth * 0.5f; }
    float halfCellHeight() const { return cellHeight * 0.5f; }
    float originX() const { return positionX - cellWidth * (cellsY * 0.5f); }
    float originY() const { return positionY + cellHeight * (cellsX * 0.5f); }
    int key(int x, int y) const { return id * 1000000 + y * cellsX + x; }
};

// An entry of the map list.
struct MapInfo {
    i32 id = xml("Id");
    i32 type = xml("Type");  // how the ground is made: 0 pictures, 1 a grid of pieces, 2 a diamond of tiles
    std::string name = xml("Name");
    std::string fileName = xml("FileName");
    std::string backgroundName;  // replaces the picture that the map file names
    std::map<int, AreaInfo> areas;
};
