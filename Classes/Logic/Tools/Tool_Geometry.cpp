/*
 * Measures distances, angles and crossings in the plane, and converts between the cells of a
 * diamond grid, their ids and points. Angles run counterclockwise from the positive x axis, with y
 * growing upwards. Tool_GetFloorCellID is the way back from Tool_GetPathPoint, but takes absolute
 * coordinates and the grid's centre, where the other returns an offset from that centre.
 */
#include "Classes/Logic/Tools/Tool_Geometry.h"

using engine::Point;

float Tool_GetDistance(float x1, float y1, float x2, float y2) { return Point(x1, y1).distance({x2, y2}); }

float Tool_PointLineDistance(float px, float py, float ax, float ay, float bx, float by, bool segment) {
    const Point p(px, py), a(ax, ay), along = Point(bx, by) - a, to = p - a;
    const float square = along.x * along.x + along.y * along.y;
    // How far along a to b the nearest point lies: 0 at a, 1 at b. For p (3,4), a (0,0), b (2,0)
    // it is 1.5; a segment clamps that to 1 and measures from b. If a equals b, the distance to a
    // is returned.
    float t = square == 0 ? 0 : (to.x * along.x + to.y * along.y) / square;
    if (segment) t = std::clamp(t, 0.0f, 1.0f);
    return p.distance(a + along * t);
}

float Tool_GetAngle(float x1, float y1, float x2, float y2) {
    // acos gives only 0 to pi, so the sign comes from y. Equal points divide 0 by 0 and give NaN,
    // which fails each comparison in Tool_GetDirection and so ends there as 0.
    const float angle = std::acos((x2 - x1) / Tool_GetDistance(x1, y1, x2, y2));
    return y2 < y1 ? -angle : angle;
}

Point Tool_GetAngelePosition(float radius, float angle) { return Point(std::cos(angle), std::sin(angle)) * radius; }

Point Tool_GetLineNPox(float x1, float y1, float x2, float y2, float length) {
    return Tool_GetAngelePosition(length, Tool_GetAngle(x1, y1, x2, y2));
}

Point Tool_GetIntersect(float a1x, float a1y, float a2x, float a2y, float b1x, float b1y, float b2x, float b2y) {
    // Each line as a*x + b*y = c, solved by determinants. The lines are endless, so the crossing
    // may lie outside the given points.
    const float a = a2y - a1y, b = a1x - a2x, c = a * a1x + b * a1y;
    const float d = b2y - b1y, e = b1x - b2x, f = d * b1x + e * b1y;
    const float determinant = a * e - d * b;
    if (determinant == 0) return {};  // parallel
    return Point(e * c - b * f, a * f - d * c) / determinant;
}

int Tool_GetDirection(Point from, Point to) {
    const float degrees = Tool_GetAngle(from.x, from.y, to.x, to.y) * 180 / 3.1415927f;
    if (degrees > -157.5f && degrees < -112.5f) return 1;
    if (degrees <= -157.5f || degrees >= 157.5f) return 2;
    if (degrees > 112.5f) return 3;
    if (degrees >= 67.5f) return 4;
    if (degrees > 22.5f) return 5;
    if (degrees >= -22.5f) return 6;
    if (degrees > -67.5f) return 7;
    return 0;  // down, also for two equal points
}

int Tool_GetMapCellID(int column, int row, int size) { return column + size * (row - 1); }

Point Tool_GetMapCellXY(int id, int size) {
    // Adding size - 1 rounds up, which keeps the last column in its row: with size 10, id 20 is
    // column 10 of row 2, not column 0 of row 3.
    const int row = (id + size - 1) / size;
    return Point(id - size * (row - 1), row);
}

Point Tool_GetPathPoint(int column, int row, int cellWidth, int cellHeight, int size) {
    const int a = column - 1, b = row - 1;
    return Point((cellWidth * a - cellWidth * b) / 2.0f, (cellHeight * (size - 1 - a - b)) / 2.0f);
}

int Tool_GetFloorCellID(int x, int y, int cellWidth, int cellHeight, int size, int centerX, int centerY) {
    // In half cells from the grid's top: columns grow to the lower right, rows to the lower left.
    const float right = (x - centerX) / (cellWidth / 2.0f);
    const float down = (centerY + cellHeight * size / 2.0f - y) / (cellHeight / 2.0f);
    // With size 3 and cells of 100 x 50, the centre has right 0 and down 3, so column and row are
    // both ceil(1.5) = 2 and the id is 5.
    const int column = std::ceil((down + right) / 2), row = std::ceil((down - right) / 2);
    if (column < 1 || row < 1 || column > size || row > size) return -1;
    return Tool_GetMapCellID(column, row, size);
}
