/*
 * Draws an area's cells as a slanted grid of red lines, from the top corner along the two
 * directions right and left.
 */
#include "map/AreaNode_test.h"

#include "engine/Renderer.h"

using engine::Point;

void AreaNode_test::SetAreaInfo(const AreaInfo& area) {
    m_area = area;
    setPosition(area.positionX, area.positionY);
}

void AreaNode_test::draw(engine::Renderer& renderer) {
    const int columns = m_area.cellsX, rows = m_area.cellsY;
    const Point right(m_area.halfCellWidth(), -m_area.halfCellHeight()), left(-right.x, right.y);
    const Point top(right.x * (columns - rows) / 2, -right.y * (columns + rows) / 2);
    const auto line = [&](Point from, Point along) {
        renderer.line(m_world(from), m_world(from + along), {255, 0, 0}, 128, 1);
    };
    // One line more than there are cells: 4 columns have 5 edges.
    for (int x = 0; x <= columns; ++x) line(top + right * x, left * rows);
    for (int y = 0; y <= rows; ++y) line(top + left * y, right * columns);
}
