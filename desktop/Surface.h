#pragma once
#include "engine/Texture.h"

struct SDL_Window;

// A window, or a surface without a display, with an OpenGL ES 2 context.
class Surface {
  public:
    ~Surface();
    bool open(int width, int height, bool offscreen);  // false: SDL_GetError tells why
    void show();                                       // what was drawn
    engine::Image getPicture();                        // of what was drawn and not shown yet
    bool savePicture(const std::string& path) { return getPicture().writePng(path); }

  private:
    SDL_Window* m_window = nullptr;
    void* m_context = nullptr;
};
