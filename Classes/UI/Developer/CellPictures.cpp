/*
 * Turns a model sprite into a stored quad for each cell, then draws the quads row by row, skipping
 * what lies outside the window. SetGrid sizes the cell list and must come before Set. Set also
 * widens m_reach, which draw needs to judge what is in sight.
 */
#include "Classes/UI/Developer/CellPictures.h"

#include "engine/Director.h"

using engine::Point;

void CellPictures::SetGrid(const MapEdit_MapXML& grid) {
    m_grid = grid;
    m_cells.assign(size_t(grid.count()), {});
    m_reach = 0;
}

void CellPictures::Set(i32 cell, engine::Sprite* model) {
    const auto [x, y] = m_grid.GetMapCellXY(cell);
    // A column of 0 means that the grid has no such cell; going on would index outside m_cells.
    if (!x) return;
    Cell& picture = m_cells[size_t(cell - 1)];
    picture.isThere = picture.isShown = model && model->getTexture();
    if (!picture.isThere) return;
    m_texture = model->getTexture()->sheet();
    picture.corners = model->corners(model->nodeToParent());
    const Point middle = m_grid.GetCellPoint(x, y);
    // The reach only grows until the next SetGrid. Too large a value merely lets draw visit more
    // cells.
    for (const engine::Vertex& corner : picture.corners)
        m_reach = std::max(m_reach, middle.distance({corner.x, corner.y}));
}

void CellPictures::SetShown(i32 cell, bool shown) {
    if (!m_grid.GetMapCellXY(cell).first) return;
    Cell& picture = m_cells[size_t(cell - 1)];
    picture.isShown = picture.isThere && shown;
}

// Draws from the uppermost cell down, and cells beside each other together.
void CellPictures::draw(engine::Renderer& renderer) {
    const engine::Rect window({}, engine::Director::instance()->getWinSize());
    engine::Rect view = m_world.inverse()(window);
    // Cells are tested by their middles, so the view grows by the reach on each side. With a reach
    // of 50, a view from 0 to 100 becomes -50 to 150.
    view = {view.origin - Point(m_reach, m_reach), {view.size.width + 2 * m_reach, view.size.height + 2 * m_reach}};
    for (i32 row = 2; m_texture && row <= m_grid.CellX + m_grid.CellY; ++row) _drawRow(renderer, row, view);
}

// Draws all cells whose column and row have the same sum.
void CellPictures::_drawRow(engine::Renderer& renderer, i32 row, const engine::Rect& view) {
    // On a grid of 3 columns and 4 rows, the sum 6 gives columns 2 to 3: the cells (2,4) and
    // (3,3).
    const i32 first = std::max(1, row - m_grid.CellY), last = std::min(m_grid.CellX, row - 1);
    const Point from = m_grid.GetCellPoint(first, row - first);
    const auto width = float(m_grid.CellWidth);
    if (from.y < view.minY() || from.y > view.maxY() || from.x > view.maxX() || width <= 0) return;
    // Neighbours in a row lie one cell width apart. With width 100, from.x 0 and a view from 250
    // to 480, this begins at first + 3 and ends at first + 4.
    const i32 begin = first + i32(std::max(0.f, std::ceil((view.minX() - from.x) / width)));
    const i32 end = std::min(last, first + i32((view.maxX() - from.x) / width));
    for (i32 x = begin; x <= end; ++x) {
        const Cell& picture = m_cells[size_t(m_grid.GetMapCellID(x, row - x) - 1)];
        if (!picture.isShown) continue;
        engine::Quad corners = picture.corners;
        for (engine::Vertex& corner : corners) {
            const Point at = m_world(Point(corner.x, corner.y));
            corner.x = at.x;
            corner.y = at.y;
        }
        renderer.quad(corners, m_texture, {}, nullptr);
    }
}
