#pragma once
#include "engine/Std.h"

namespace engine {

class Audio {
  public:
    static Audio* instance();
    void playMusic(const std::string& name, bool loop);  // replaces the present piece
    void stopMusic();                                    // keeps the music's data
    void pauseMusic();
    void resumeMusic();
    bool isMusicPlaying() const;
    u32 playEffect(const std::string& name, bool loop);  // 0: the effect couldn't be played
    void stopEffect(u32 handle);
    void stopAllEffects();
    void end();

  private:
    bool open();
    struct Impl;
    std::shared_ptr<Impl> m_impl;
    bool m_silent = false;  // true if there is no sound device
};

}  // namespace engine
