#include "desktop/Videos.h"

#include "engine/Director.h"
#include "platform/PlatformImpl.h"

static engine::Scheduler& scheduler() { return engine::Director::instance()->scheduler(); }

// Waits a moment, so that the game can finish what it is doing.
void Videos::show(int placement) {
    constexpr float Moment = 0.1f;
    m_placement = placement;
    scheduler().schedule(this, {this, &Videos::_play}, Moment);
}

void Videos::_play(float) {
    scheduler().unschedule(this, {this, &Videos::_play});
    PlatformImpl* platform = PlatformImpl::getInstance();
    m_watch() ? platform->onRewardedVideoAdShowFinished(m_placement) : platform->AdmobvideoClosed();
}

// ---- called by the game

static Videos* s_videos;

static jboolean checkVideoAlready(JNIEnv*, jclass, jint) { return JNI_TRUE; }
static void onRewardedVideoAdShow(JNIEnv*, jclass, jstring, jint placement) { s_videos->show(placement); }

void Videos::serve(JNIEnv* java, jclass layer, Videos* videos) {
    s_videos = videos;
    char ready[] = "checkVideoAlready", readySignature[] = "(I)Z";
    char show[] = "onRewardedVideoAdShow", showSignature[] = "(Ljava/lang/String;I)V";
    JNINativeMethod methods[] = {{ready, readySignature, reinterpret_cast<void*>(checkVideoAlready)},
                                 {show, showSignature, reinterpret_cast<void*>(onRewardedVideoAdShow)}};
    java->RegisterNatives(layer, methods, std::size(methods));
}
