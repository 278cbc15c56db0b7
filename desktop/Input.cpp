#include "desktop/Input.h"

#include <SDL.h>

#include "engine/Accelerometer.h"
#include "engine/Director.h"
#include "engine/Label.h"
#include "engine/Window.h"

using namespace engine;

// The point in the picture, which may be scaled to the window.
static Point fromTop(int x, int y) {
    const Size size = Director::instance()->getWinSize();
    const Rect& place = pictureInWindow;
    const float scale = place.size.width > 0 ? place.size.width / size.width : 1;
    // The picture lies in the window's middle.
    return {(x - place.minX()) / scale, size.height - (y - place.minY()) / scale};
}

// Moves two fingers beside the pointer apart, or towards each other.
static void pinch(Point centre, float steps) {
    constexpr int Left = 1, Right = 2;
    constexpr Point Reach(60, 0);
    const Point end = Reach * std::pow(1.15f, std::clamp(steps, -8.f, 8.f));
    TouchDispatcher& touches = Director::instance()->touches();
    touches.began(Left, centre - Reach);
    touches.began(Right, centre + Reach);
    touches.moved(Left, centre - end);
    touches.moved(Right, centre + end);
    touches.ended(Left, centre - end);
    touches.ended(Right, centre + end);
}

static void press(SDL_Keycode key) {
    switch (key) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Director::instance()->keys().back();
        case SDLK_F1:
        case SDLK_MENU:
            return Director::instance()->keys().menu();
        case SDLK_BACKSPACE:
            return TextField::deleteBackward();
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return TextField::insertText("\n");
    }
}

// The arrow keys tilt the device.
static void tilt() {
    const u8* keys = SDL_GetKeyboardState(nullptr);
    const auto between = [keys](SDL_Scancode less, SDL_Scancode more) { return float(keys[more] - keys[less]); };
    Accelerometer::instance().tilted(between(SDL_SCANCODE_LEFT, SDL_SCANCODE_RIGHT),
                                     between(SDL_SCANCODE_DOWN, SDL_SCANCODE_UP));
}

void handleInput(const SDL_Event& event) {
    TouchDispatcher& touches = Director::instance()->touches();
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) touches.began(0, fromTop(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) touches.moved(0, fromTop(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) touches.ended(0, fromTop(event.button.x, event.button.y));
            break;
        case SDL_MOUSEWHEEL:
            pinch(fromTop(event.wheel.mouseX, event.wheel.mouseY), event.wheel.preciseY);
            break;
        case SDL_KEYDOWN:
            press(event.key.keysym.sym);
            tilt();
            break;
        case SDL_KEYUP:
            tilt();
            break;
        case SDL_TEXTINPUT:
            TextField::insertText(event.text.text);
            break;
    }
}
