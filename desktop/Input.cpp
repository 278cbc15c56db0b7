/*
 * Passes SDL events on to the renderer as a phone would send them. handleInput chooses by event
 * type: the left button is finger 0, a turn of the wheel becomes a whole two-finger gesture within
 * one event, and keys go through press and tilt. Nothing is kept between events; tilt asks SDL
 * which keys are down.
 */
#include "desktop/Input.h"

#include <SDL.h>

#include "desktop/VirtualMachine.h"
#include "platform/NativeEntries.h"

// Moves two fingers beside the pointer apart, or towards each other.
static void pinch(float x, float y, float steps) {
    constexpr int Left = 1, Right = 2;
    constexpr float Reach = 60, Away = 10'000;  // lifted far away, they click nothing
    // One step up gives 60 * 1.15 = 69, so the fingers go from 120 to 138 apart; one step down
    // gives about 52. The clamp keeps end between about 20 and 184.
    const float end = Reach * std::pow(1.15f, std::clamp(steps, -8.f, 8.f));
    renderer::touchBegan(Left, x - Reach, y);
    renderer::touchBegan(Right, x + Reach, y);
    renderer::touchMoved(Left, x - end, y);
    renderer::touchMoved(Right, x + end, y);
    renderer::touchEnded(Left, x - end, y + Away);
    renderer::touchEnded(Right, x + end, y + Away);
}

// Return brings no SDL_TEXTINPUT, so its line break is inserted here; letters come with that
// event.
static void press(SDL_Keycode key, JNIEnv* java) {
    switch (key) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return renderer::backKey();
        case SDLK_F1:
        case SDLK_MENU:
            return renderer::menuKey();
        case SDLK_BACKSPACE:
            return renderer::deleteBackward();
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return renderer::insertText(toJava(java, "\n"));
    }
}

// The arrow keys tilt the device.
static void tilt() {
    const u8* keys = SDL_GetKeyboardState(nullptr);
    // 1 or -1 for one held key, 0 for both or neither.
    const auto between = [keys](SDL_Scancode less, SDL_Scancode more) { return float(keys[more] - keys[less]); };
    renderer::tilted(between(SDL_SCANCODE_LEFT, SDL_SCANCODE_RIGHT), between(SDL_SCANCODE_DOWN, SDL_SCANCODE_UP));
}

void handleInput(const SDL_Event& event, JNIEnv* java) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) renderer::touchBegan(0, event.button.x, event.button.y);
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) renderer::touchMoved(0, event.motion.x, event.motion.y);
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) renderer::touchEnded(0, event.button.x, event.button.y);
            break;
        case SDL_MOUSEWHEEL:
            pinch(event.wheel.mouseX, event.wheel.mouseY, event.wheel.preciseY);
            break;
        case SDL_KEYDOWN:
            press(event.key.keysym.sym, java);
            tilt();
            break;
        case SDL_KEYUP:
            // Without this the device would stay tilted after an arrow key is released.
            tilt();
            break;
        case SDL_TEXTINPUT:
            renderer::insertText(toJava(java, event.text.text));
            break;
    }
}
