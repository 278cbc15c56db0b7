#pragma once
class D_Canvas;
class D_Control;

// Places a control behind another one in the direction of reading, with a gap in the points of layout files. A label
// ends with its text, whose length depends on the language.
void PlaceAfter(D_Control* before, D_Control* next, float gap);

// Places a row's visible controls side by side in the direction of reading, the last one at the row's end.
void PlaceAtEnd(D_Canvas* row, float gap);
