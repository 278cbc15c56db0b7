#pragma once
#include <jni.h>

// Starts the Java virtual machine of this process. Its classes find the game's library by System.loadLibrary.
// attended: a player is there who can answer questions. Null if there is no virtual machine.
JNIEnv* startVirtualMachine(const char* classes, const char* libraries, bool attended = false);
