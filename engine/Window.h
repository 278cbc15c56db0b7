#pragma once
#include "engine/Geometry.h"

namespace engine {

// The picture's place in the window, in pixels from the lower left corner. Empty: the picture fills the window.
inline Rect pictureInWindow;

}  // namespace engine
