// Places the controls of a canvas one after another at run time: a row of rewards, a text beside its icon.
#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_Control;
class D_Label;

// Special values for a spacing: the free room is shared out.
constexpr float Gaps_Between = -1, Gaps_Around = -10;

struct T_Run {
    bool column = false;      // true: from the top down; false: a row from the left
    bool fromFarEnd = false;  // true: starts at the right, or at the bottom
    bool reverse = false;     // with fromFarEnd: the last control comes first
    bool sortByZ = false;
    const std::vector<D_Control*>* controls = nullptr;  // null: all controls of the canvas
};

// Both return the length that the visible controls take; a label takes the length of its text. The spacing is in the
// points of layout files.
float Tool_forceDoLayout(D_Canvas* canvas, float spacing, const T_Run& run = {});
float Tool_forceDoLayoutCenter(D_Canvas* canvas, float spacing, const T_Run& run = {});
float Tool_forceDoLayoutSize(const std::vector<D_Control*>& controls, bool column,
                             float spacing);  // a hidden control still leaves a gap

// Both begin at the side where reading begins.
void PlaceRow(D_Canvas* canvas, float spacing);
void CentreRow(D_Canvas* canvas, float spacing);

int GetFixedPos(int points);  // converts points of a layout file to points of the window

void NodeOrdering(D_Canvas* canvas, bool leftward, int gap);  // side by side from 0, including hidden controls
void Tool_AutofixLabelInScrollView(D_Label* label);  // the view can scroll over the whole text, and starts at its top
