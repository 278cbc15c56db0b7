// A small picture of a war's map: cities are dots in the colour of their holder, with the alliance's marks above them.
#pragma once
#include "engine/Geometry.h"
#include "engine/Std.h"

class D_Canvas;
class GVGLot;

// Copies the "PosImg" and "GuildMark" that lie in `patterns`.
void ShowMapDots(D_Canvas& surface, D_Canvas& patterns, const std::vector<GVGLot*>& cities);
void HideMapDots(D_Canvas& surface);  // call it before another map is shown
engine::Point PointOnMap(const D_Canvas& surface, i32 lot);
i32 LotOnMap(const D_Canvas& surface, engine::Point at);  // 0: no city there
