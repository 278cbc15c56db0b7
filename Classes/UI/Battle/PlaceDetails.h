#pragma once
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"

// Moves a report's button for the details aside of the others, of which an outcome may have more than another. In points
// of layout files, from where reading begins.
inline void PlaceDetails(D_Control* button, int aside) {
    const int x = GetFixedPos(aside);
    button->setPositionX(float(IsArial() ? button->GetCanvas()->_width() - button->_width() - x : x));
}
