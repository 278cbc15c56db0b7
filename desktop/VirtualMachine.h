#pragma once
#include <jni.h>

// Starts the Java virtual machine of this process. Its classes find the game's library by System.loadLibrary.
// Null when there is none.
JNIEnv* startVirtualMachine(const char* classes, const char* libraries);
