#pragma once
#include "engine/Std.h"

namespace engine {

class Audio {
  public:
    static Audio* instance();
    void playMusic(const std::string& name, bool loop);  // one piece at a time
    void stopMusic();                                    // keeps its data
    void pauseMusic();
    void resumeMusic();
    bool isMusicPlaying() const;
    u32 playEffect(const std::string& name, bool loop);  // 0: it could not be played
    void stopEffect(u32 handle);
    void stopAllEffects();
    void end();

  private:
    bool open();
    struct Impl;
    std::shared_ptr<Impl> m_impl;
    bool m_silent = false;  // there is no device
};

}  // namespace engine
