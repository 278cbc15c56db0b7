#pragma once
#include "uitoolkit/D_Canvas.h"

// What a row shows lies in its canvas of this name, if the layout has one, or else in the row itself.
inline D_Canvas& CellIn(D_Canvas& row, std::string_view name) {
    return row.GetControl(name) ? *row.Get<D_Canvas>(name) : row;
}
