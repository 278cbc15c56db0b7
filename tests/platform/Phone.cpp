// The game, as the application layer of a phone drives it.
#include <SDL.h>

#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Chat/TalkButton.h"
#include "Classes/UI/Guide/GuideStory.h"
#include "Folders.h"
#include "desktop/VirtualMachine.h"
#include "engine/Accelerometer.h"
#include "engine/Audio.h"
#include "engine/Label.h"
#include "engine/UserDefaults.h"
#include "platform/NativeEntries.h"
#include "tests/support/Canvas.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_EditBox.h"

using namespace engine;

namespace {

// What the game asks of the phone's surface.
struct Asked {
    Asked() { java->FindClass("com/InvokeHelper"); }  // loads the game, as the application layer does
    // Z and F are the JNI signatures of boolean and float. The fields are read anew at each call,
    // since the game changes them.
    bool is(const char* name) { return java->GetStaticBooleanField(surface, field(name, "Z")); }
    float interval() { return java->GetStaticFloatField(surface, field("interval", "F")); }
    jfieldID field(const char* name, const char* type) { return java->GetStaticFieldID(surface, name, type); }

    // Declared before surface, which is found through it. Both are there when the body of the
    // constructor runs.
    JNIEnv* java = startVirtualMachine(BUILD_DIR "/tests/java", BUILD_DIR "/bin");
    jclass surface = java->FindClass("com/GameRenderer");
};

}  // namespace

TEST(Phone, ShowsWhatThePlayerLeftThoughTheContextIsNew) {
    constexpr int Width = 1280, Height = 720, Top = 2000;
    Game game;
    openSurface(Width, Height);
    renderer::init(Height, Width);  // the phone was held upright at first
    renderer::resized(Width, Height);
    EXPECT_EQ(Director::instance()->getWinSize(), Size(Width, Height));
    game.enterCity();
    game.run(3);
    PlayerGuide::m_pThis->Light(*game.control("MainUIStyle1", "#BagHouseBtnCanvas"), GUIDE_FOCUS_OVERLAY);
    TextLabel* text = TextLabel::create("a text in the outline font", 60);
    text->setPosition(Width / 2, Height / 2);
    Director::instance()->getRunningScene()->addChild(text, Top);
    const Image left = seen();

    renderer::pause();
    // Textures, shaders and buffers go with the context. SDL makes the new context current, and
    // renderer::init() has to build again whatever the picture needs.
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    ASSERT_TRUE(SDL_GL_CreateContext(window));
    renderer::init(Width, Height);
    renderer::resume();
    // If these 60 seconds reached the scene, its animations would go on and the pixels would
    // differ from those before the pause.
    renderer::frame(60);  // the time away, in which nothing has moved
    EXPECT_TRUE(seen().pixels == left.pixels);
}

TEST(Phone, FitsThePictureIntoANewSizeWhereFingersReachIt) {
    struct Finger : TouchDelegate {
        Point place;
        bool onTouchBegan(Touch* touch) override {
            place = touch->location;
            // The touch is not claimed, as its place is all that is needed.
            return false;
        }
    } finger;
    Canvas canvas(40, 20);
    canvas.scene()->addChild(ColorRect::create({255, 0, 0}, 255, {20, 20}));
    Director::instance()->touches().add(&finger, 0, true);
    renderer::touchBegan(0, 5, 7);
    // Touches come with y counted from the top, while the game counts from below: 20 - 7 = 13.
    EXPECT_EQ(finger.place, Point(5, 13));
    renderer::resized(20, 20);  // half as large, with a strip above and below
    canvas.draw();
    // The picture of 40 by 20 is scaled by 0.5 to 20 by 10, with strips 5 high. The heights 3 and
    // 17 lie in the strips. The red half now ends at x = 10, so (15, 10) is background within the
    // picture.
    EXPECT_EQ(canvas.at(5, 3), "000000");
    EXPECT_EQ(canvas.at(5, 10), "ff0000");
    EXPECT_EQ(canvas.at(15, 10), "000000");
    EXPECT_EQ(canvas.at(5, 17), "000000");
    // The same finger now means another place: 5 / 0.5 = 10 for x. For y, 7 - 5 = 2 below the
    // upper strip makes 4 points of the game, and 20 - 4 = 16.
    renderer::touchBegan(0, 5, 7);
    EXPECT_EQ(finger.place, Point(10, 16));
    Director::instance()->touches().remove(&finger);
}

TEST(Phone, LiftsTheLineOfTheChatAboveItsKeyboard) {
    Asked asked;
    Game game;
    game.enterCity();
    ChatFrame::m_pThis->ShowQuick(ChatTab_World, -1);
    game.run(0.5f);
    const D_Control* line = game.control("ChatFrame", "#CanvasTop");
    // The height at rest, to which the line has to return when the keyboard is gone.
    const float low = line->getPositionY();
    constexpr const char* Box = "#CanvasTop.CanvasEditChat.EditChat_1";
    const auto tap = [&] { game.tap("ChatFrame", Box, 0.1f); };
    tap();
    EXPECT_TRUE(asked.is("keyboard"));
    renderer::keyboardChanged(300);
    EXPECT_EQ(line->getPositionY(), low + 300);
    // The second sign takes two units in a Java string and four bytes in UTF-8. One deletion must
    // take the whole of it and leave the first.
    renderer::insertText(toJava(asked.java, "é😀"));
    renderer::deleteBackward();
    EXPECT_EQ(dynamic_cast<D_EditBox*>(game.control("ChatFrame", Box))->GetText(), "é");

    renderer::keyboardChanged(0);  // the player has closed it
    EXPECT_EQ(line->getPositionY(), low);
    tap();
    EXPECT_TRUE(asked.is("keyboard"));
    asked.java->SetStaticBooleanField(asked.surface, asked.field("keyboard", "Z"), false);  // closed without a word
    // The game has not heard of the change, so a tap must ask for the keyboard even if the game
    // still takes it for open.
    tap();
    EXPECT_TRUE(asked.is("keyboard"));
    ChatFrame::m_pThis->Close(false);
    game.run(0.1f);
    EXPECT_FALSE(asked.is("keyboard")) << "it would cover the city";
}

TEST(Phone, IsSilentWhileACallHasTheSound) {
    // SDL reads this variable when it opens the sound, so it is set before Audio is used here. The
    // dummy driver needs no sound device.
    setenv("SDL_AUDIODRIVER", "dummy", true);
    const Audio& audio = *Audio::instance();
    Game game;
    game.enterCity();
    EXPECT_TRUE(audio.isMusicPlaying());
    SilenceForVoice();
    EXPECT_FALSE(audio.isMusicPlaying());
    // Two reasons for silence overlap here, the clip and the pause. The end of the clip removes
    // only the first, so the music has to wait for resume().
    renderer::pause();
    helper::PlayVoiceEndCallback();  // the call has ended the clip, and the music would go on
    EXPECT_FALSE(audio.isMusicPlaying());
    renderer::resume();
    EXPECT_TRUE(audio.isMusicPlaying());
}

TEST(Phone, SparesItsSensorAndItsBattery) {
    struct Pilot {
        Point tilt;
        void take(float x, float y) { tilt = {x, y}; }
    } pilot;
    Asked asked;
    Game game;
    game.run(0.1f);
    // Thirty frames a second are asked for, and no sensor as long as nobody listens.
    EXPECT_FLOAT_EQ(asked.interval(), 1 / 30.f);
    EXPECT_FALSE(asked.is("tilt"));
    Accelerometer::instance().listen({&pilot, &Pilot::take});
    EXPECT_TRUE(asked.is("tilt"));
    renderer::tilted(0.5f, -1);
    EXPECT_EQ(pilot.tilt, Point(0.5f, -1));
    // Ends the listening while pilot still exists. With nobody left to listen the sensor is no
    // longer asked for.
    Accelerometer::instance().listen(nullptr);
    EXPECT_FALSE(asked.is("tilt"));
}

TEST(Phone, MayEndTheGameInTheBackground) {
    Game game;
    game.enterCity();
    UserDefaults::instance()->setText("mark", "set");
    // The system may end a paused game without another call, so pausing must store the settings. A
    // value held only in memory would be missing after reload().
    renderer::pause();
    UserDefaults::instance()->reload();  // as at the next start
    EXPECT_EQ(UserDefaults::instance()->getText("mark"), "set");
}
