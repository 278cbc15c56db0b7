#pragma once
class D_Control;

// Places a control behind another one in the direction of reading, with a gap in the points of layout files. A label
// ends with its text, whose length depends on the language.
void PlaceAfter(D_Control* before, D_Control* next, float gap);
