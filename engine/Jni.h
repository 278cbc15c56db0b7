#pragma once
#include <jni.h>

#include "engine/Std.h"

namespace engine::jni {

struct StaticMethod {
    JNIEnv* env = nullptr;
    jclass owner = nullptr;
    jmethodID id = nullptr;
};

void setVirtualMachine(JavaVM* machine);  // called by JNI_OnLoad
JNIEnv* environment();                    // the environment of this thread; null without a virtual machine

// False if there is no such method: the caller then returns a neutral value.
bool findStatic(StaticMethod& method, const char* className, const char* name, const char* signature);

bool hasFailed(JNIEnv* env, const char* method);  // tells the exception of the last call, and clears it

// Calls a static method of com/GameRenderer that takes one value and returns nothing.
void tellRenderer(const char* method, const char* signature, jvalue value);

jstring toJava(JNIEnv* env, std::string_view utf8);  // through UTF-16, so that every character survives
std::string fromJava(JNIEnv* env, jstring text);     // "" for null

}  // namespace engine::jni
