// The game, as the application layer of a phone drives it.
#include <SDL.h>

#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Guide/GuideStory.h"
#include "engine/Label.h"
#include "platform/NativeEntries.h"
#include "tests/support/Canvas.h"
#include "tests/support/Game.h"

using namespace engine;

TEST(Phone, WhoReturnsSeesWhatHeLeftThoughTheContextIsNew) {
    constexpr int Width = 1280, Height = 720, Top = 2000;
    Game game;
    openSurface(Width, Height);
    renderer::init(Width, Height);
    game.enterCity();
    game.run(3);
    PlayerGuide::m_pThis->Light(*game.control("MainUIStyle1", "#BagHouseBtnCanvas"), GUIDE_FOCUS_OVERLAY);
    TextLabel* text = TextLabel::create("a text in the outline font", 60);
    text->setPosition(Width / 2, Height / 2);
    Director::instance()->getRunningScene()->addChild(text, Top);
    const Image left = seen();

    renderer::pause();
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    ASSERT_TRUE(SDL_GL_CreateContext(window));
    renderer::init(Width, Height);
    renderer::resume();
    renderer::frame(60);  // the time away, in which nothing has moved
    EXPECT_TRUE(seen().pixels == left.pixels);
}

TEST(Phone, ThePictureIsFittedIntoANewSizeAndFingersReachIt) {
    struct Finger : TouchDelegate {
        Point place;
        bool onTouchBegan(Touch* touch) override {
            place = touch->location;
            return false;
        }
    } finger;
    Canvas canvas(40, 20);
    canvas.scene()->addChild(ColorRect::create({255, 0, 0}, 255, {20, 20}));
    Director::instance()->touches().add(&finger, 0, true);
    renderer::resized(20, 20);  // half as large, with a strip above and below
    canvas.draw();
    EXPECT_EQ(canvas.at(5, 3), "000000");
    EXPECT_EQ(canvas.at(5, 10), "ff0000");
    EXPECT_EQ(canvas.at(15, 10), "000000");
    EXPECT_EQ(canvas.at(5, 17), "000000");
    renderer::touchBegan(0, 5, 7);
    EXPECT_EQ(finger.place, Point(10, 16));
    Director::instance()->touches().remove(&finger);
}

TEST(Phone, AKeyboardThatThePlayerClosesOpensAgain) {
    Game game;
    game.enterCity();
    ChatFrame::m_pThis->ShowQuick(ChatTab_World, -1);
    game.run(0.5f);
    const D_Control* line = game.control("ChatFrame", "#CanvasTop");
    const float low = line->getPositionY();
    for (int i = 0; i < 2; ++i) {
        game.tap("ChatFrame", "#CanvasTop.CanvasEditChat.EditChat_1");
        EXPECT_TRUE(TextField::focused());
        renderer::keyboardChanged(300);
        EXPECT_EQ(line->getPositionY(), low + 300);
        renderer::keyboardChanged(0);
        EXPECT_EQ(line->getPositionY(), low);
        EXPECT_FALSE(TextField::focused());
    }
}
