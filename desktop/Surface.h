#pragma once
#include "engine/Std.h"

struct SDL_Window;
namespace engine {
struct Image;
}

// A window, or a surface without a display, with an OpenGL ES 2 context.
class Surface {
  public:
    ~Surface();
    bool open(int width, int height, bool offscreen);  // false: SDL_GetError tells why
    void fit();                                        // the picture into the window, whose size has changed
    void show();                                       // what was drawn
    SDL_Window* window() const { return m_window; }
    engine::Image picture() const;  // of the game as it is now

  private:
    SDL_Window* m_window = nullptr;
    void* m_context = nullptr;
    int m_width = 0, m_height = 0;  // of the picture
};
