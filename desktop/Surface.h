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
    void show();                                       // shows what was drawn
    SDL_Window* window() const { return m_window; }
    engine::Image picture() const;  // the game's picture at this moment

  private:
    SDL_Window* m_window = nullptr;
    void* m_context = nullptr;
};
