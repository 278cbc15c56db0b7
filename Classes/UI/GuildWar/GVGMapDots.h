// A small picture of a war's map: the cities are dots in their holder's colour, and the alliance's marks lie over them.
#pragma once
#include "engine/Geometry.h"
#include "engine/Std.h"

class D_Canvas;
class GVGLot;

void ShowMapDots(D_Canvas& surface, const std::vector<GVGLot*>& cities);  // copies of its "PosImg" and "GuildMark"
void HideMapDots(D_Canvas& surface);                                      // before another map
engine::Point PointOnMap(const D_Canvas& surface, i32 lot);
i32 LotOnMap(const D_Canvas& surface, engine::Point at);  // 0: none there
