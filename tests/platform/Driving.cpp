// Functions by which an application layer without a display drives the game.
#include <jni.h>

#include "tests/support/Ui.h"

// Declares the native functions under the names by which Java finds them. __VA_OPT__ leaves out
// the comma for backKey, which has no further arguments.
#define RENDERER(Name, ...) extern "C" void Java_com_GameRenderer_##Name(JNIEnv*, jclass __VA_OPT__(, ) __VA_ARGS__)
RENDERER(frame, jfloat);
RENDERER(touchBegan, jint, jfloat, jfloat);
RENDERER(touchMoved, jint, jfloat, jfloat);
RENDERER(touchEnded, jint, jfloat, jfloat);
RENDERER(backKey);

TEST(Driving, AFingerReachesWhatStandsBelowIt) {
    Ui ui({1024, 768});
    D_Frame& frame = ui.show(R"(<Canvas Name="Button" X="100" Y="600" W="80" H="40" Touch="1"/>)");
    int clicks = 0;
    frame.GetRoot()->Click("Button", [&] { ++clicks; });
    const engine::Point middle = Finger::middle(frame.GetControl("Button"));
    // The application layer counts heights from the top, the game from below. The button is far
    // from the middle of the screen, so only the first of these heights meets it and there is a
    // single click.
    for (float fromTop : {768 - middle.y, middle.y}) {
        Java_com_GameRenderer_touchBegan(nullptr, nullptr, 0, middle.x, fromTop);
        Java_com_GameRenderer_touchMoved(nullptr, nullptr, 0, middle.x + 1, fromTop);
        Java_com_GameRenderer_frame(nullptr, nullptr, 1 / 30.f);
        Java_com_GameRenderer_touchEnded(nullptr, nullptr, 0, middle.x + 1, fromTop);
    }
    EXPECT_EQ(clicks, 1);
}
