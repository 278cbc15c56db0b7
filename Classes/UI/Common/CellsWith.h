#pragma once
#include "uitoolkit/CanvasesIn.h"

// The canvases in a canvas that hold such a part: its cells in their order, whatever a layout calls them.
inline std::vector<D_Canvas*> CellsWith(const D_Canvas& canvas, std::string_view part) {
    std::vector<D_Canvas*> cells = CanvasesIn(&canvas);
    std::erase_if(cells, [part](D_Canvas* cell) { return !cell->GetControl(part); });
    return cells;
}
