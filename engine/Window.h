#pragma once
#include "engine/Geometry.h"

namespace engine {

// The picture's place in the window, in pixels from the lower left corner. Empty: the picture fills the window.
inline Rect pictureInWindow;

void fitPicture(Size window);              // as large as it fits, in the middle
Point fromWindow(float x, float fromTop);  // the picture's point that is seen at a place in the window

}  // namespace engine
