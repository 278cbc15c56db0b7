#pragma once
#include "engine/Geometry.h"

namespace engine {

// Where the picture lies in the window, in pixels from the lower left corner. Empty: it fills the window.
inline Rect pictureInWindow;

}  // namespace engine
