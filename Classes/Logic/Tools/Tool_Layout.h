// Places the controls of a canvas one after another at run time: a row of rewards, a text beside its icon.
#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_Control;
class D_Label;

// In place of a spacing, the free room is shared out.
constexpr float Gaps_Between = -1, Gaps_Around = -10;

struct T_Run {
    bool column = false;      // from the top down; otherwise a row from the left
    bool fromFarEnd = false;  // from the right, or from the bottom up
    bool reverse = false;     // from the far end: the last control comes first
    bool sortByZ = false;
    const std::vector<D_Control*>* controls = nullptr;  // all of the canvas, unless given
};

// Both return the length that the visible controls take; a label takes as much as its text. The spacing is in the
// points of layout files.
float Tool_forceDoLayout(D_Canvas* canvas, float spacing, const T_Run& run = {});
float Tool_forceDoLayoutCenter(D_Canvas* canvas, float spacing, const T_Run& run = {});
float Tool_forceDoLayoutSize(const std::vector<D_Control*>& controls, bool column,
                             float spacing);      // hidden: a gap alone
void CentreRow(D_Canvas* canvas, float spacing);  // from the side where reading begins
int GetFixedPos(int points);                      // of a layout file, in the window

void NodeOrdering(D_Canvas* canvas, bool leftward, int gap);  // side by side from 0, hidden controls as well
void Tool_AutofixLabelInScrollView(D_Label* label);           // the view scrolls over the whole text, from its top
