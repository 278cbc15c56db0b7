#pragma once
#include "uitoolkit/D_Canvas.h"

// The canvases that a canvas holds, as its cells, without the pictures and labels that a layout may put among them.
inline std::vector<D_Canvas*> CanvasesIn(const D_Canvas* holder) {
    std::vector<D_Canvas*> canvases;
    for (D_Control* control : holder->GetControls())
        if (auto* canvas = dynamic_cast<D_Canvas*>(control)) canvases.push_back(canvas);
    return canvases;
}
