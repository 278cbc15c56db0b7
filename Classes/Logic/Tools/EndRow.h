#pragma once
class D_Canvas;

// Places the controls of a canvas one after another in the direction of reading, the last one at the canvas's end. The
// gap is in the points of layout files.
void EndRow(D_Canvas* canvas, float gap);
