/*
 * Each function, whether it returns a distance, an angle, a point or a cell number, leaves its
 * parameters unread, passes its own name to Unbuilt and returns the outcome. That outcome must
 * therefore convert to float, int and engine::Point alike. Nothing is kept between calls, so their
 * order doesn't matter.
 */
#include "Classes/Logic/Tool_Geometry.h"

#include "engine/Log.h"

float Tool_GetDistance(float, float, float, float) { return Unbuilt("Tool_GetDistance"); }
float Tool_PointLineDistance(float, float, float, float, float, float, bool) {
    return Unbuilt("Tool_PointLineDistance");
}
float Tool_GetAngle(float, float, float, float) { return Unbuilt("Tool_GetAngle"); }
engine::Point Tool_GetAngelePosition(float, float) { return Unbuilt("Tool_GetAngelePosition"); }
engine::Point Tool_GetLineNPox(float, float, float, float, float) { return Unbuilt("Tool_GetLineNPox"); }
engine::Point Tool_GetIntersect(float, float, float, float, float, float, float, float) {
    return Unbuilt("Tool_GetIntersect");
}
int Tool_GetDirection(engine::Point, engine::Point) { return Unbuilt("Tool_GetDirection"); }
int Tool_GetMapCellID(int, int, int) { return Unbuilt("Tool_GetMapCellID"); }
engine::Point Tool_GetMapCellXY(int, int) { return Unbuilt("Tool_GetMapCellXY"); }
engine::Point Tool_GetPathPoint(int, int, int, int, int) { return Unbuilt("Tool_GetPathPoint"); }
int Tool_GetFloorCellID(int, int, int, int, int, int, int) { return Unbuilt("Tool_GetFloorCellID"); }
