#pragma once
#include "engine/Std.h"

namespace engine {

class Audio {
  public:
    static Audio* instance();
    void playMusic(const std::string& name, bool loop);  // replaces the present piece
    void stopMusic();
    bool isMusicPlaying() const;
    u32 playEffect(const std::string& name, bool loop);  // 0: the effect couldn't be played
    void stopEffect(u32 handle);
    void stopAllEffects();
    void forgetEffects();  // lets go the memory of those that aren't heard
    // In the background nothing is heard, and the device is closed: an open one keeps a phone awake. Afterwards the
    // music goes on, or begins if it was to begin meanwhile.
    void suspend();
    void resume();
    void end();

  private:
    bool open();
    struct Impl;
    std::shared_ptr<Impl> m_impl;
    std::string m_music;    // the present piece
    double m_position = 0;  // where it was suspended, in seconds
    bool m_loops = false, m_suspended = false;
    bool m_silent = false;  // true if there is no sound device
    u32 m_lastHandle = 0;
};

}  // namespace engine
