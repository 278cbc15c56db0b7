#pragma once

class D_Canvas;
class D_ItemNewCanvas;

// The item cell in a place for a reward. Where a layout has none, but draws the place itself, with a picture for each kind
// of reward, a new cell stands in the place of that drawing. Only if `explains` does a tap on it tell what it shows.
D_ItemNewCanvas& ItemIn(D_Canvas& place, bool explains = false);
