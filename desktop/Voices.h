#pragma once
#include <SDL_audio.h>
#include <jni.h>

#include "engine/Std.h"

// The microphone and the speaker for chats. A clip is a wave file of eight thousand bytes a second. Without a
// microphone a quiet tone is recorded while the button is held.
class Voices {
  public:
    using Recorded = std::function<void(const std::string& clip, int seconds)>;
    explicit Voices(Recorded recorded) : m_recorded(std::move(recorded)) {}
    ~Voices();
    void record();
    void finish(bool cancels);  // gives the clip to the game, or drops it
    void play(const std::string& file);
    void beforeFrame(float seconds);

    static bool isClip(const std::string& file);  // true for a clip of a size and format that can be played

    // From now on the game's voice clips are recorded and played here.
    static void serve(JNIEnv* java, jclass layer, Voices* voices);

  private:
    void _listen();
    void _stopPlaying();

    Recorded m_recorded;
    SDL_AudioDeviceID m_microphone = 0, m_speaker = 0;
    std::string m_sound;
    u32 m_start = 0;
    std::optional<float> m_left;  // seconds of the clip that is played
    bool m_isRecording = false;
};
