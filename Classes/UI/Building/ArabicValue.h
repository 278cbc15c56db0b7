#pragma once
class D_Canvas;

// In Arabic a value stands to the left of its name, wherever that ends. In points of layout files.
void PlaceArabicValue(D_Canvas& row, const char* name, int nameX, const char* value, int aside);
