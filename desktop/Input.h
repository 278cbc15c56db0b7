#pragma once
#include <jni.h>

union SDL_Event;

// Turns a mouse, its wheel and a keyboard into a finger, a pinch and a phone's keys.
void handleInput(const SDL_Event& event, JNIEnv* java);
