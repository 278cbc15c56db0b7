#pragma once
#include "uitoolkit/D_Canvas.h"

// The canvases in a canvas that hold such a part: its cells in their order, whatever a layout calls them.
inline std::vector<D_Canvas*> CellsOf(const D_Canvas& canvas, std::string_view part) {
    std::vector<D_Canvas*> cells;
    for (const auto& control : canvas.GetControls())
        if (auto* cell = dynamic_cast<D_Canvas*>(control.get()); cell && cell->GetControl(part)) cells.push_back(cell);
    return cells;
}
