/*
 * Opens SDL's video, a window and its OpenGL ES context, and takes them down again. open may fail
 * halfway; what exists by then is left to the destructor, which checks each part.
 */
#include "desktop/Surface.h"

#include <SDL.h>

Surface::~Surface() {
    // The context goes before its window, and SDL itself last.
    if (m_context) SDL_GL_DeleteContext(m_context);
    if (m_window) SDL_DestroyWindow(m_window);
    SDL_Quit();
}

bool Surface::open(int width, int height, bool offscreen) {
    if (offscreen) {
        // SDL_Init chooses the driver, so the hint has to come first.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");  // no sound: nobody listens
    }
    if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
    // Where it finds no display, SDL draws for nobody.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && !strcmp(SDL_GetCurrentVideoDriver(), "offscreen")) {
        SDL_SetError("DISPLAY leads to no display; --shot and --shots need none");
        return false;
    }
    // These attributes count only for windows created after them.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    m_window = SDL_CreateWindow("Lantern Vale", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    if (m_window) m_context = SDL_GL_CreateContext(m_window);
    return m_context;
}

void Surface::show() { SDL_GL_SwapWindow(m_window); }
