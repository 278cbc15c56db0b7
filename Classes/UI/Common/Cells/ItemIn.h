#pragma once

class D_Canvas;
class D_Control;
class D_ItemNewCanvas;

// The item cell in a place for a reward. A layout may draw the place itself, with a picture for each kind of reward:
// then a new cell stands in the place of that drawing. A tap tells what it shows only if it `explains`, or if the
// layout lets its own cell take taps.
D_ItemNewCanvas& ItemIn(D_Canvas& place, bool explains = false);

// What stands in the place of a drawing lies below all that follows the drawing in the layout, as the drawing did.
void KeepAbove(D_Canvas& place, const D_Control& drawing, D_Control& item);
