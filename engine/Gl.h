#pragma once
#include <GLES2/gl2.h>

namespace engine::gl {

// An OpenGL context is current on the main thread. Without one pictures only have sizes and nothing is drawn.
inline bool ready = false;

}  // namespace engine::gl
