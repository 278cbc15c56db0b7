/*
 * Feeds made-up SDL events to the desktop's input handler and checks what reaches the engine: the
 * wheel zooms a scroll view, a drag moves its content, and Escape arrives as the back key.
 */
#include "desktop/Input.h"

#include <SDL.h>

#include "engine/Director.h"
#include "engine/ScrollView.h"

using namespace engine;

namespace {

struct Back : KeyDelegate {
    int pressed = 0;
    void onBackKey() override { ++pressed; }
};

// The event is zeroed first, so a test fills in only the fields that matter to it.
void send(SDL_EventType type, const std::function<void(SDL_Event& event)>& fill) {
    SDL_Event event = {};
    event.type = type;
    fill(event);
    handleInput(event, nullptr);
}

TEST(Input, AMouseDragsItsWheelPinchesAndEscapeGoesBack) {
    Director* director = Director::instance();
    director->setSurface({400, 300}, false);
    director->runWithScene(Scene::create());
    ScrollView* view = ScrollView::create({400, 300});
    view->setContentSize({800, 600});
    view->setMaxScale(4);
    view->setTouchEnabled(true);
    director->getRunningScene()->addChild(view);

    send(SDL_MOUSEWHEEL, [](SDL_Event& event) {
        event.wheel.preciseY = 2;
        event.wheel.mouseX = 200;
        event.wheel.mouseY = 150;
    });
    // Two notches of the wheel multiply the scale by 1.15 each: 1.3225.
    EXPECT_NEAR(view->getZoomScale(), 1.15f * 1.15f, 1e-3f);

    const Point before = view->getContentOffset();
    send(SDL_MOUSEBUTTONDOWN, [](SDL_Event& event) {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = 200;
        event.button.y = 150;
    });
    for (int moved : {30, 50})  // the first move only turns the tap into a drag
        send(SDL_MOUSEMOTION, [&](SDL_Event& event) {
            event.motion.state = SDL_BUTTON_LMASK;
            event.motion.x = 200 - moved;
            event.motion.y = 150 - moved;
        });
    // Only the second move counts, from 30 to 50, hence 20. SDL's y grows downwards and the
    // engine's upwards, so moving up gives +20.
    EXPECT_EQ(view->getContentOffset(), before + Point(-20, 20));

    Back back;
    director->keys().add(&back);
    send(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.sym = SDLK_ESCAPE; });
    EXPECT_EQ(back.pressed, 1);
    // The object lives on this test's stack while the director outlives it, so it must be taken
    // out again.
    director->keys().remove(&back);
}

}  // namespace
