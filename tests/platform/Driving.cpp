// An application layer drives the game by the renderer's native methods alone.
#include "Folders.h"
#include "desktop/VirtualMachine.h"
#include "engine/Director.h"
#include "engine/Jni.h"
#include "engine/Label.h"
#include "tests/support/Package.h"

using namespace engine;

#define DRIVE(Result, Name, ...) \
    extern "C" Result Java_com_GameRenderer_##Name(JNIEnv*, jclass __VA_OPT__(, ) __VA_ARGS__)

DRIVE(jboolean, frame, jfloat);
DRIVE(void, touchBegan, jint, jfloat, jfloat);
DRIVE(void, touchMoved, jint, jfloat, jfloat);
DRIVE(void, touchEnded, jint, jfloat, jfloat);
DRIVE(void, touchCancelled, jint, jfloat, jfloat);
DRIVE(void, backKey);
DRIVE(void, menuKey);
DRIVE(jboolean, isTyping);
DRIVE(void, insertText, jstring);
DRIVE(void, deleteBackward);
DRIVE(void, pause);
DRIVE(void, resume);

namespace {

std::vector<std::string> s_heard;

void hear(const char* what, const Touch* touch) {
    s_heard.push_back(std::string(what) + std::to_string(touch->id) + " " + std::to_string(int(touch->location.x)) +
                      "," + std::to_string(int(touch->location.y)));
}

struct Listener : TouchDelegate, KeyDelegate {
    bool onTouchBegan(Touch* touch) override { return hear("began ", touch), true; }
    void onTouchMoved(Touch* touch) override { hear("moved ", touch); }
    void onTouchEnded(Touch* touch) override { hear("ended ", touch); }
    void onTouchCancelled(Touch* touch) override { hear("cancelled ", touch); }
    void onBackKey() override { s_heard.push_back("back"); }
    void onMenuKey() override { s_heard.push_back("menu"); }
};

struct Game : Application {
    bool applicationDidFinishLaunching() override { return true; }
    void applicationDidEnterBackground() override { s_heard.push_back("away"); }
    void applicationWillEnterForeground() override { s_heard.push_back("here"); }
};

}  // namespace

TEST(Driving, TouchesKeysTextAndPausesArrive) {
    Package package;
    JNIEnv* env = startVirtualMachine(BUILD_DIR "/tests/java", BUILD_DIR "/bin");
    ASSERT_TRUE(env && env->FindClass("com/InvokeHelper"));
    const auto call = [env](auto entry, auto... arguments) { return entry(env, nullptr, arguments...); };
    call(Java_com_GameRenderer_pause);  // before there is a game
    Game game;
    Listener listener;
    Director* director = Director::instance();
    director->setSurface(Size(800, 600), false);
    director->touches().add(&listener, 0, true);
    director->keys().add(&listener);

    call(Java_com_GameRenderer_touchBegan, 0, 10.f, 20.f);
    call(Java_com_GameRenderer_touchMoved, 0, 30.f, 20.f);
    call(Java_com_GameRenderer_touchEnded, 0, 30.f, 40.f);
    call(Java_com_GameRenderer_touchBegan, 1, 0.f, 0.f);
    call(Java_com_GameRenderer_touchCancelled, 1, 0.f, 0.f);
    call(Java_com_GameRenderer_backKey);
    call(Java_com_GameRenderer_menuKey);
    call(Java_com_GameRenderer_pause);
    call(Java_com_GameRenderer_resume);
    EXPECT_EQ(s_heard, (std::vector<std::string>{"began 0 10,580", "moved 0 30,580", "ended 0 30,560", "began 1 0,600",
                                                 "cancelled 1 0,600", "back", "menu", "away", "here"}));

    auto field = Ptr<TextField>::take(new TextField);
    EXPECT_FALSE(call(Java_com_GameRenderer_isTyping));
    field->attachWithIME();
    EXPECT_TRUE(call(Java_com_GameRenderer_isTyping));
    call(Java_com_GameRenderer_insertText, jni::toJava(env, "h\xC3\xA9\xF0\x9F\x98\x80"));
    call(Java_com_GameRenderer_deleteBackward);
    EXPECT_EQ(field->getText(), "h\xC3\xA9");

    EXPECT_TRUE(call(Java_com_GameRenderer_frame, 0.1f));
    director->end();
    EXPECT_FALSE(call(Java_com_GameRenderer_frame, 0.1f));
    director->touches().remove(&listener);
    director->keys().remove(&listener);
}
