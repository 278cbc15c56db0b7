#pragma once
#include <GLES2/gl2.h>

namespace engine::gl {

// An OpenGL context is current on the main thread. Without one pictures only have sizes and nothing is drawn.
inline bool ready = false;

// Nobody sees the frames: few are drawn, for whatever is wrong there, and each is finished before the next begins.
// Otherwise thousands would wait for the next picture that is loaded.
inline bool offscreen = false;
inline int unseen = 0;  // since the start; 0: the next one is drawn

}  // namespace engine::gl
