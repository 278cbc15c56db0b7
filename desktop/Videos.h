#pragma once
#include <jni.h>

#include "engine/Std.h"

// Videos that reward the player for watching them to the end. On a desktop a question replaces each video.
class Videos {
  public:
    using Watch = std::function<bool()>;  // false: the player closed the video too early
    explicit Videos(Watch watch) : m_watch(std::move(watch)) {}
    void show(int placement) { m_placement = placement; }
    void beforeFrame();

    // From now on the game's videos are shown here.
    static void serve(JNIEnv* java, jclass layer, Videos* videos);

  private:
    Watch m_watch;
    std::optional<int> m_placement;
};
