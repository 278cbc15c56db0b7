#pragma once

class D_Canvas;
class D_ItemNewCanvas;

// The item cell in a place for a reward. A layout may draw the place itself, with a picture for each kind of reward:
// then a new cell stands in the place of that drawing. A tap tells what it shows only if it `explains`.
D_ItemNewCanvas& ItemIn(D_Canvas& place, bool explains = false);
