#pragma once
#include <GLES2/gl2.h>

namespace engine::gl {

// True while an OpenGL context is current on the main thread. Without one pictures only have sizes, and nothing is
// drawn.
inline bool ready = false;

// True if nobody sees the frames. Few frames are drawn then, to find errors in drawing, and each is finished before the
// next begins. Otherwise thousands would wait for the next picture that is loaded.
inline bool offscreen = false;
inline int unseen = 0;  // frames so far; 0: the next one is drawn

}  // namespace engine::gl
