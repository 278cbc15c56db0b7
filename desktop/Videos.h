#pragma once
#include <jni.h>

#include "engine/Ref.h"

// Videos that reward the player for watching them to the end. On a desktop a question replaces each video.
class Videos : public engine::Ref {
  public:
    using Watch = std::function<bool()>;  // false: the player closed the video too early
    explicit Videos(Watch watch) : m_watch(std::move(watch)) {}
    void show(int placement);

    // From now on the game's videos are shown here.
    static void serve(JNIEnv* java, jclass layer, Videos* videos);

  private:
    void _play(float);

    Watch m_watch;
    int m_placement = 0;
};
