#pragma once
#include <vector>

class D_Canvas;

// The cells of a list's row, or of its template: "CanvasCell1" and so on, or what the layout has in their place. A row
// that holds anything else is a cell itself.
std::vector<D_Canvas*> CellsOf(D_Canvas* row);
