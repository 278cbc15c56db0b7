// Plane geometry, and the cells of a diamond grid: size x size cells, numbered from 1.
#pragma once
#include "engine/Geometry.h"

float Tool_GetDistance(float x1, float y1, float x2, float y2);
float Tool_PointLineDistance(float px, float py, float ax, float ay, float bx, float by, bool segment);
float Tool_GetAngle(float x1, float y1, float x2, float y2);  // radians, -pi to pi
engine::Point Tool_GetAngelePosition(float radius, float angle);
engine::Point Tool_GetLineNPox(float x1, float y1, float x2, float y2, float length);
engine::Point Tool_GetIntersect(float a1x, float a1y, float a2x, float a2y, float b1x, float b1y, float b2x, float b2y);
int Tool_GetDirection(engine::Point from, engine::Point to);  // 0 down, then clockwise to 7

int Tool_GetMapCellID(int column, int row, int size);
engine::Point Tool_GetMapCellXY(int id, int size);  // column and row
engine::Point Tool_GetPathPoint(int column, int row, int cellWidth, int cellHeight,
                                int size);  // from the grid's centre
// -1: outside the grid.
int Tool_GetFloorCellID(int x, int y, int cellWidth, int cellHeight, int size, int centerX, int centerY);
