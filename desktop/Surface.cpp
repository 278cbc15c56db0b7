#include "desktop/Surface.h"

#include <GLES2/gl2.h>
#include <SDL.h>

Surface::~Surface() {
    if (m_context) SDL_GL_DeleteContext(m_context);
    if (m_window) SDL_DestroyWindow(m_window);
    SDL_Quit();
}

bool Surface::open(int width, int height, bool offscreen) {
    if (offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    m_window =
        SDL_CreateWindow("Home City", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, SDL_WINDOW_OPENGL);
    if (m_window) m_context = SDL_GL_CreateContext(m_window);
    return m_context;
}

void Surface::show() { SDL_GL_SwapWindow(m_window); }

engine::Image Surface::getPicture() {
    engine::Image image;
    SDL_GL_GetDrawableSize(m_window, &image.width, &image.height);
    const size_t row = image.width * 4;
    std::vector<u8> fromBottom(row * image.height);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, fromBottom.data());
    for (int y = image.height; y--;)
        image.pixels.insert(image.pixels.end(), &fromBottom[y * row], &fromBottom[y * row] + row);
    for (size_t alpha = 3; alpha < image.pixels.size(); alpha += 4) image.pixels[alpha] = 255;
    return image;
}
