#pragma once

struct SDL_Window;

// A window, or a surface without a display, with an OpenGL ES 2 context.
class Surface {
  public:
    ~Surface();
    bool open(int width, int height, bool offscreen);  // false: SDL_GetError tells why
    void show();                                       // shows what was drawn
    SDL_Window* window() const { return m_window; }

  private:
    SDL_Window* m_window = nullptr;
    void* m_context = nullptr;
};
