#pragma once

class BaseFrame;
class D_Canvas;

// In the last column of a pass, a copy of the screen's "#CanvasLoop" stands in place of a level. Returns it; null: the
// column shows a level.
D_Canvas* ShowLoop(BaseFrame& screen, D_Canvas& column, bool isLast);

// The preview "#CanvasReward" lies over the list's last column: its cells take the touches first.
void RaisePreview(BaseFrame& screen);

// Lets the list scroll on past its last column by some points of layout files, as "#CanvasLoop" is wider than a column.
void ReachLoop(BaseFrame& screen, int points);
