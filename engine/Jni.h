#pragma once
#include <jni.h>

#include "engine/Std.h"

namespace engine::jni {

struct StaticMethod {
    JNIEnv* env = nullptr;
    jclass owner = nullptr;
    jmethodID id = nullptr;
};

void setVirtualMachine(JavaVM* machine);  // by JNI_OnLoad
JNIEnv* environment();                    // of this thread; null without a virtual machine

// False when there is no such method: the caller then returns a neutral value.
bool findStatic(StaticMethod& method, const char* className, const char* name, const char* signature);

jstring toJava(JNIEnv* env, std::string_view utf8);  // through UTF-16, so every character survives
std::string fromJava(JNIEnv* env, jstring text);     // null gives ""

}  // namespace engine::jni
