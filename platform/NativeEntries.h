// What the application layer does to the game: the native methods of com.GameRenderer, which a host in C++ calls as
// renderer::frame(seconds). All are called on the thread that draws, while its OpenGL context is current.
#pragma once
#include <jni.h>

#define RENDERER(Name, ...)                                                                                         \
    extern "C" JNIEXPORT void Java_com_GameRenderer_##Name(JNIEnv*, jclass __VA_OPT__(, ) __VA_ARGS__);             \
    namespace renderer {                                                                                            \
    inline constexpr auto Name = [](auto... values) { Java_com_GameRenderer_##Name(nullptr, nullptr, values...); }; \
    }

// clang-format off

RENDERER(setFolders, jstring content, jstring own)  // before init; the game writes into its own folder

// The first call starts the game. A later one tells that the context is a new one, for which all pictures are loaded
// again. The surface has 8 bits of stencil.
RENDERER(init, jint width, jint height)
RENDERER(resized, jint width, jint height)  // the same context: the picture is fitted into the surface's new size
RENDERER(frame, jfloat seconds)

// Places are counted from the surface's upper left corner.
RENDERER(touchBegan, jint finger, jfloat x, jfloat y)
RENDERER(touchMoved, jint finger, jfloat x, jfloat y)
RENDERER(touchEnded, jint finger, jfloat x, jfloat y)
RENDERER(touchCancelled, jint finger, jfloat x, jfloat y)
RENDERER(backKey)
RENDERER(menuKey)
RENDERER(tilted, jfloat x, jfloat y)  // to the right and away from the player, -1 to 1
RENDERER(insertText, jstring typed)
RENDERER(deleteBackward)
RENDERER(keyboardChanged, jint height)  // the on-screen keyboard covers so many pixels; 0: it has been closed

// Between these two no frame is drawn, and the context may be lost; then init comes before resume.
RENDERER(pause)
RENDERER(resume)

// clang-format on
#undef RENDERER
