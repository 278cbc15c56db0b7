#pragma once
#include <SDL_audio.h>
#include <jni.h>

#include "engine/Ref.h"

// The microphone and the speaker of chats. A clip is a wave file of eight thousand bytes a second. Where no microphone
// is, a quiet tone stands in, as long as the button is held.
class Voices : public engine::Ref {
  public:
    using Recorded = std::function<void(const std::string& clip, int seconds)>;
    explicit Voices(Recorded recorded) : m_recorded(std::move(recorded)) {}
    ~Voices() override;
    void record();
    void finish(bool cancels);  // hands the clip on
    void play(const std::string& file);

    static bool isClip(const std::string& file);  // of a size and kind that is played

    // From now on the game's voices come here.
    static void serve(JNIEnv* java, jclass layer, Voices* voices);

  private:
    void _listen(float);
    void _end(float);
    void _stopPlaying();

    Recorded m_recorded;
    SDL_AudioDeviceID m_microphone = 0, m_speaker = 0;
    std::string m_sound;
    u32 m_start = 0;
    bool m_isRecording = false;
};
