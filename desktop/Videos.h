#pragma once
#include <jni.h>

#include "engine/Ref.h"

// Videos that reward whoever watches them to their end. On a desktop a question stands in for each.
class Videos : public engine::Ref {
  public:
    using Watch = std::function<bool()>;  // false: it was closed before
    explicit Videos(Watch watch) : m_watch(std::move(watch)) {}
    void show(int placement);

    // From now on the game's videos come here.
    static void serve(JNIEnv* java, jclass layer, Videos* videos);

  private:
    void _play(float);

    Watch m_watch;
    int m_placement = 0;
};
