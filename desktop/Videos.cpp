/*
 * Notes the game's wish for a video in show and deals with it in the next beforeFrame, which asks
 * m_watch and reports either a finished or a closed video.
 */
#include "desktop/Videos.h"

#include "desktop/VirtualMachine.h"
#include "platform/NativeEntries.h"

void Videos::beforeFrame() {
    // Emptied before m_watch runs, so that each wish is asked about once and a new one made
    // meanwhile waits for the next frame.
    const std::optional<int> placement = std::exchange(m_placement, {});
    if (placement) m_watch() ? helper::onRewardedVideoAdShowFinished(*placement) : helper::onRewardedVideoAdClose();
}

// ---- called by the game

static Videos* s_videos;

// A question needs no loading, so a video is always ready.
static jboolean checkVideoAlready(JNIEnv*, jclass, jint) { return JNI_TRUE; }
static void onRewardedVideoAdShow(JNIEnv*, jclass, jstring, jint placement) { s_videos->show(placement); }

void Videos::serve(JNIEnv* java, jclass layer, Videos* videos) {
    s_videos = videos;
    answer(java, layer, "checkVideoAlready", "(I)Z", reinterpret_cast<void*>(checkVideoAlready));
    answer(java, layer, "onRewardedVideoAdShow", "(Ljava/lang/String;I)V",
           reinterpret_cast<void*>(onRewardedVideoAdShow));
}
