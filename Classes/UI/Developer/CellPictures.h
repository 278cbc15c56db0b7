#pragma once
#include "Classes/DBC/StaticDB_Thorns.h"
#include "engine/Sprite.h"

// Pictures from one sheet on the cells of a grid, at most one to a cell, the lower ones over the upper ones. Only
// pictures in sight are drawn, and a hundred thousand of them cost less than sprites would.
class CellPictures : public engine::Node {
  public:
    static CellPictures* create() { return engine::autorelease(new CellPictures); }

    void SetGrid(const MapEdit_MapXML& grid);   // removes all pictures
    void Set(i32 cell, engine::Sprite* model);  // shows the cell as this sprite would look there; null: no picture
    void SetShown(i32 cell, bool shown);
    void draw(engine::Renderer& renderer) override;

  private:
    struct Cell {
        engine::Quad corners;
        bool isThere = false, isShown = false;
    };
    void _drawRow(engine::Renderer& renderer, i32 row, const engine::Rect& view);

    MapEdit_MapXML m_grid;
    std::vector<Cell> m_cells;
    float m_reach = 0;  // how far the largest picture reaches beyond its cell's middle
    engine::Ptr<engine::Texture> m_texture;
};
