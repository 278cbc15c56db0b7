// What the application layer calls: the renderer's start, and the native methods of com.InvokeHelper.
#include "Classes/AppDelegate.h"
#include "Classes/Logic/Configuration.h"
#include "Classes/Logic/GameLogic.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Jni.h"

using namespace engine;

extern "C" JNIEXPORT jint JNI_OnLoad(JavaVM* machine, void*) {
    jni::setVirtualMachine(machine);
    return JNI_VERSION_1_6;
}

// Called again when the surface is made anew: the game goes on then.
extern "C" JNIEXPORT void Java_com_GameRenderer_init(JNIEnv*, jclass, jint width, jint height) {
    if (Director::instance()->hasSurface()) return;
    Director::instance()->setSurface(Size(float(width), float(height)), true);
    (new AppDelegate)->applicationDidFinishLaunching();
}

#define ENTRY(Result, Name, ...) \
    extern "C" JNIEXPORT Result Java_com_InvokeHelper_##Name(JNIEnv*, jclass __VA_OPT__(, ) __VA_ARGS__)

static jstring toJava(const std::string& text) { return jni::toJava(jni::environment(), text); }

ENTRY(void, DoInit) { Files::instance(); }
ENTRY(void, InitCompleted) { g_bFileUtilsInit = true; }
ENTRY(void, VelkitInited) { GameLogic::m_pThis->Velkit_Inited(); }
ENTRY(jint, GetState) { return GameLogic::m_pThis->GetState(); }
ENTRY(jstring, GetWritablePath) { return toJava(Files::instance()->getWritablePath()); }
