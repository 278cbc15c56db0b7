#pragma once
#include <jni.h>

// Starts the Java virtual machine of this process. Its classes find the game's library by System.loadLibrary.
// Attended: somebody is there who can answer questions. Null when there is none.
JNIEnv* startVirtualMachine(const char* classes, const char* libraries, bool attended = false);
