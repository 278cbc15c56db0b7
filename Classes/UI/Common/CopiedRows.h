// Rows of different kinds in a scroll view, as copies of the patterns that the layout has for them.
#pragma once

class D_Canvas;
class D_ScrollViewEx;

// Adds a copy below the last row.
D_Canvas& AppendCopy(D_ScrollViewEx& view, D_Canvas& pattern);
// Places the rows one below the other. `top`: how far the player had read, as TopOf told before the rows changed.
void PlaceCopies(D_ScrollViewEx& view, float top = 0);
float TopOf(const D_ScrollViewEx& view);
